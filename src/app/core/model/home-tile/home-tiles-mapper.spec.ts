/*
 * Checks how a home tile is read: its plain fields, its subject, its incapacity file and the
 * communication that its message may hold as JSON. Most cases go through `hometileDtoToLifeEvent`,
 * which calls the other readers. Some call a communication reader directly, to look at one kind
 * alone.
 */
import { HomeTilesMapper } from './home-tiles-mapper';

/**
 * Builds the message as the gateway sends it: JSON text with the content under `communication`.
 */
const messageOf = (communication: unknown) => JSON.stringify({ communication });

describe('HomeTilesMapper', () => {
  // An empty `order` must give -1, not the 0 that `Number('')` would give. A missing `eventId` is
  // NaN, so it can't be found by comparing with null.
  it.each([
    [{}, { order: -1, hideEnabled: false, niss: null, endDate: null, eventId: NaN, indemnity: null, message: null }],
    [
      { order: '', hideEnabled: '', endDate: '', indemn: null },
      { order: -1, hideEnabled: false, endDate: null },
    ],
    [
      { order: '3', hideEnabled: 'N', eventId: '12' },
      { order: 3, hideEnabled: false, eventId: 12 },
    ],
    [
      { order: 3, hideEnabled: 'Y', endDate: '2024-03-05' },
      { order: 3, hideEnabled: true, endDate: new Date('2024-03-05') },
    ],
  ])('reads the tile %j', (dto, expected) => {
    expect(HomeTilesMapper.hometileDtoToLifeEvent(dto)).toMatchObject(expected);
  });

  // 'cit-scan' and 'activeWarning' are values of the enum but belong to the app's own cards, so a
  // tile can't claim them. 'expiredDMG' is a member's name; its value is 'ssgzNoDMGTL'.
  it.each([
    ['ssgzNoDMGTL', 'ssgzNoDMGTL'],
    ['AOPayRemindWarn', 'AOPayRemindWarn'],
    ['cit-scan', null],
    ['activeWarning', null],
    ['expiredDMG', null],
    [undefined, null],
  ])('reads the subject %s as %s', (subjectKey, expected) => {
    expect(HomeTilesMapper.hometileDtoToLifeEvent({ subjectKey }).subjectKey).toBe(expected);
  });

  // Zero is a real value here and must not turn into null: '0I' gives 0, while an unknown '??'
  // gives 5 and a missing code null. A missing `mediationFlag` stays null, unlike `hideEnabled`,
  // which becomes false.
  it.each([
    [
      { certificateId: '7', citStatus: 0, documentStatus: '0I', mediationFlag: 'N', reason: '0' },
      { certificateId: 7, certificateStatus: 0, documentStatus: 0, mediationFlag: false, reason: 0 },
    ],
    [
      { certificateId: '', documentStatus: '??', mediationFlag: 'J' },
      { certificateId: null, certificateStatus: null, documentStatus: 5, mediationFlag: true, reason: null },
    ],
    [{}, { documentStatus: null, mediationFlag: null, nextPaymentDate: null, startDate: null }],
  ])('reads the incapacity file %j', (indemn, expected) => {
    expect(HomeTilesMapper.hometileDtoToLifeEvent({ indemn }).indemnity).toMatchObject(expected);
  });

  // The page's message looks like a date, so parsing turns it into a `Date`; it comes back as the
  // text 05/03/2024.
  it('reads a message as both kinds of communication', () => {
    const action = { target: '/home', callToAction: 'REDIRECTION', title: 'Voir' };
    const page = { title: 'Grève', message: '2024-03-05', actions: [{ action }] };
    const message = messageOf({ titlePage: 'Infos', titleTile: 'Agences', descriptionTile: '', pages: [page, page] });

    const tile = HomeTilesMapper.hometileDtoToLifeEvent({ message });

    const shownPage = { title: 'Grève', message: '05/03/2024', actions: [action] };
    const content = { titleTile: 'Agences', descriptionTile: null, pages: [shownPage, shownPage] };
    expect(tile.urgentCommunication).toEqual(content);
    expect(tile.newCommunication).toEqual({ titlePage: 'Infos', ...content });
  });

  // Covers plain text, JSON cut short, JSON without a communication, the JSON value null and a
  // communication that is null. None may throw or lose the message.
  it.each(['Bonjour', '{"communication":', '{}', 'null', messageOf(null)])(
    'keeps %s as a plain message, without a communication',
    message => {
      expect(HomeTilesMapper.hometileDtoToLifeEvent({ message })).toMatchObject({
        message,
        urgentCommunication: null,
        newCommunication: null,
      });
    },
  );

  // An object gives null in the tile's texts but an empty text in a page, whose fields can't be
  // null.
  it('reads the numbers in a communication as texts, and drops objects', () => {
    const page = { title: 2026, message: {}, actions: [{ action: { target: 112, callToAction: 1, title: 5 } }] };
    const message = messageOf({ titleTile: { fr: 'Agences' }, descriptionTile: 3, pages: [page] });

    expect(HomeTilesMapper.urgentCommunicationDtoToUrgentCommunication(message)).toEqual({
      titleTile: null,
      descriptionTile: '3',
      pages: [{ title: '2026', message: '', actions: [{ target: '112', callToAction: '1', title: '5' }] }],
    });
  });

  it('reads a communication without pages', () => {
    expect(HomeTilesMapper.urgentCommunicationDtoToUrgentCommunication(messageOf({ pages: {} }))?.pages).toEqual([]);
  });

  // The button lacks the `action` object around its fields, so reading `target` throws. The tile
  // reads the urgent kind first, which is why its error names that operation. `toThrow` looks for
  // a part of the text, so the cause after the prefix isn't compared.
  it('fails on a communication with a broken button', () => {
    const message = messageOf({ pages: [{ actions: [{ title: 'Voir' }] }] });

    expect(() => HomeTilesMapper.hometileDtoToLifeEvent({ message })).toThrow(
      'HomeTilesMapper - urgentCommunicationDtoToUrgentCommunication() - Error parsing - ',
    );
    expect(() => HomeTilesMapper.newCommunicationDtoToNewCommunication(message)).toThrow(
      'HomeTilesMapper - newCommunicationDtoToNewCommunication() - Error parsing - ',
    );
  });
});
