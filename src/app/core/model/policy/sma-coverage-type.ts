/*
 * Names the complementary insurances that the app knows and reads them from the gateway's text.
 * For another text, such as 'travel', the result is undefined; `SmaMapper` relies on this to leave
 * such entries out of its lists of coverage types.
 */
import { memberOf } from '../readers';

export enum SmaCoverageType {
  hospitalizationBase = 'hospitalizationBase',
  seriousIllness = 'seriousIllness',
  dentalCoverage = 'dentalCoverage',
  hospitalizationPlena100 = 'hospitalizationPlena100',
  hospitalizationPlena150 = 'hospitalizationPlena150',
  hospitalizationPlena200 = 'hospitalizationPlena200',
  complementaryHospitalization = 'complementaryHospitalization',
  complementaryHospitalizationIndemnity1 = 'complementaryHospitalizationIndemnity1',
  complementaryHospitalizationIndemnity2 = 'complementaryHospitalizationIndemnity2',
}

export function getSmaCoveragesEnum(text: unknown): SmaCoverageType | undefined {
  return memberOf(SmaCoverageType, text);
}
