import { Capacitor } from '@capacitor/core';
import { environment } from '../config/environment';
import { Logger } from '../logging/logger';
import { mailAddress, openExternal, phoneAddress } from './open-external';

describe('openExternal', () => {
  const open = vi.spyOn(window, 'open');
  const logError = vi.spyOn(Logger, 'error');

  beforeEach(() => {
    open.mockReset().mockReturnValue(null);
    logError.mockReset().mockReturnValue();
  });

  it.each([
    'https://www.velora.example/agences?cp=4000',
    'tel:+3242201111',
    'mailto:info@velora.example',
    environment.appStoreUrl,
    environment.playStoreUrl,
  ])('opens %s in the app’s own window', address => {
    openExternal(address);
    expect(open.mock.calls).toEqual([[address, '_self', undefined]]);
  });

  it('opens an older address, or one with a blank around it, by its safe form', () => {
    openExternal(' HTTP://www.velora.example/ ');
    expect(open.mock.calls).toEqual([['https://www.velora.example/', '_self', undefined]]);
  });

  it('gives a page opened in a new window no access to the app’s window', () => {
    openExternal('https://www.velora.example/', '_blank');
    expect(open.mock.calls).toEqual([['https://www.velora.example/', '_blank', 'noopener']]);
  });

  it('opens no new window on a phone, because an iPhone refuses it after a dialog', () => {
    const isNativePlatform = vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    openExternal('https://www.velora.example/', '_blank');
    isNativePlatform.mockRestore();
    expect(open.mock.calls).toEqual([['https://www.velora.example/', '_self', undefined]]);
  });

  it.each([
    'javascript:alert(1)',
    ' javascript:alert(1)//https://www.velora.example',
    'data:text/html,<script>alert(1)</script>',
    'itms-apps://apps.apple.com/fr/app/id1',
    'intent://scan/#Intent;end',
    '/home',
    '',
  ])('refuses "%s" and logs it', address => {
    openExternal(address);
    expect(open).not.toHaveBeenCalled();
    expect(logError).toHaveBeenCalledOnce();
  });
});

describe('phoneAddress', () => {
  it.each([
    ['0032 4 220 11 11', 'tel:003242201111'],
    ['+32 (0)4/220.11.11;ext=1', 'tel:+32422011111'],
  ])('dials only digits and "+" of %s', (phoneNumber, expected) => {
    expect(phoneAddress(phoneNumber)).toBe(expected);
  });
});

describe('mailAddress', () => {
  it('encodes its texts, so that they cannot add a recipient or a field', () => {
    expect(mailAddress('info@velora.example?bcc=a@b.c', { subject: 'Été & hiver', body: 'NISS : 1\r\n&cc=x' })).toBe(
      'mailto:info@velora.example%3Fbcc%3Da@b.c?subject=%C3%89t%C3%A9%20%26%20hiver&body=NISS%20%3A%201%0D%0A%26cc%3Dx',
    );
    expect(mailAddress('info@velora.example', { subject: undefined })).toBe('mailto:info@velora.example');
  });
});
