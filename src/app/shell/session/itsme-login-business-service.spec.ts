import { ItsmeLoginBusinessService } from './itsme-login-business-service';

describe('ItsmeLoginBusinessService', () => {
  it.each([
    ['?code=abc&state=x', 'abc', 'UNKNOWN_ERROR'],
    ['?code=abc=', 'abc', 'UNKNOWN_ERROR'],
    ['?code=', 'NOT_A_VALID_ITSME_TOKEN', 'UNKNOWN_ERROR'],
    ['?code=&state=x', '', 'UNKNOWN_ERROR'],
    ['', 'NOT_A_VALID_ITSME_TOKEN', 'UNKNOWN_ERROR'],
    ['?error=access_denied', 'NOT_A_VALID_ITSME_TOKEN', 'access_denied'],
    ['?error=a&b=c', 'NOT_A_VALID_ITSME_TOKEN', 'a&b=c'],
  ])('reads from a link that ends in "%s" the code "%s" and the error "%s"', (end, code, error) => {
    const service = new ItsmeLoginBusinessService();
    const link = end && `https://portal.velora.example/FR/Account/LogOn${end}`;
    expect([service.getItsMeCodeFromDeepLink(link), service.getItsMeErrorCodeFromDeepLink(link)]).toEqual([
      code,
      error,
    ]);
  });
});
