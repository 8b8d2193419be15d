/*
 * Pins how a year of maximum billing is read: amounts with a decimal comma become numbers, and
 * missing parts become null or an empty list.
 */
import { MafCeilingType, MafManagementType, MafMemberType } from './maf-details';
import { MafMapper } from './maf-mapper';

describe('MafMapper', () => {
  it('reads a year with amounts in French notation', () => {
    const person = {
      access: true,
      titular: true,
      typeOfMafMember: MafMemberType.MafMember,
      typeOfCeiling: MafCeilingType.Social,
    };
    // The amounts differ in form on purpose: a text with a comma, an empty text, the text '0' and
    // a real number.
    const answer = {
      total: { counter: '512,30', alreadyPaidback: '', payback: '0' },
      persons: [{ ...person, niss: '85031500293', counter: '512,30', ceiling: '506,79', actualSubtotal: 512.3 }],
      typeOfMafManagement: MafManagementType.ManageByVelora,
    };

    // An empty amount is null while '0' stays 0, so "unknown" and "nothing" remain apart.
    // `toEqual` ignores undefined properties, so fields that the answer lacks, such as
    // `titularMaf`, needn't be listed.
    expect(MafMapper.MafDetailsDtoToMafDetails(answer)).toEqual({
      total: { counter: 512.3, alreadyPaidback: null, payback: 0 },
      persons: [
        {
          ...person,
          niss: '85031500293',
          name: null,
          counter: 512.3,
          alreadyPaidback: null,
          payback: null,
          ceiling: 506.79,
          actualSubtotal: 512.3,
        },
      ],
      selectedYear: null,
      typeOfMafManagement: MafManagementType.ManageByVelora,
    });
  });

  it('reads an answer without total and persons', () => {
    expect(MafMapper.MafDetailsDtoToMafDetails({ persons: null })).toEqual({
      total: null,
      persons: [],
      selectedYear: null,
    });
  });
});
