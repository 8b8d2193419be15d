import type { PhoneService } from '@core/device/phone-service';

/** The lines that the help desk needs, and then an empty line on which the member writes. */
export async function supportMailBody(niss: string | undefined, phoneService: PhoneService): Promise<string> {
  // A device that does not answer must not keep the member from writing.
  const orNothing = <T>(answer: Promise<T>) => answer.catch(() => undefined);
  const [version, model, osVersion, iOSVersion, androidSdk] = await Promise.all([
    orNothing(phoneService.getAppVersion()),
    orNothing(phoneService.getDeviceName()),
    orNothing(phoneService.getOSVersion()),
    orNothing(phoneService.getiOSVersion()),
    orNothing(phoneService.getAndroidSDKVersion()),
  ]);
  const system = iOSVersion ? `iOS ${osVersion ?? ''}` : androidSdk && `Android ${osVersion ?? ''} (${androidSdk})`;
  const lines = [
    `NISS : ${niss || 'Veuillez indiquer votre numéro de registre national '}`,
    `Version : ${version ?? ''}`,
    model && `Device : ${model}`,
    system && `OS : ${system}`,
    '(Pour un meilleur suivi, veuillez ne pas supprimer ces données)',
  ];
  return `${lines.filter(Boolean).join('\r\n')}\r\n\r\n`;
}

/** The translation file holds the subjects percent-encoded, and `mailAddress` takes plain texts. */
export function decodeSubject(subject: string): string {
  try {
    return decodeURIComponent(subject);
  } catch {
    return subject;
  }
}
