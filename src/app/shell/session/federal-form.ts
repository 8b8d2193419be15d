const FIELDS = ['SAMLRequest', 'RelayState'];

/**
 * Hands the member over to the federal authentication service: the gateway's page holds a form for it, which is sent
 * from here as the app's own. The page is only read, never shown, so nothing in it can run.
 */
export function submitFederalForm(page: string): void {
  const received = new DOMParser().parseFromString(page, 'text/html').querySelector('form');
  const action = received?.getAttribute('action') ?? '';
  const values = FIELDS.map(name => received?.querySelector(`input[name="${name}"]`)?.getAttribute('value'));
  if (!/^https:\/\//i.test(action) || !values.every(Boolean)) {
    throw new Error('Error getting SAML from data-power');
  }
  const form = document.createElement('form');
  form.method = 'post';
  form.action = action;
  FIELDS.forEach((name, index) => {
    const input = Object.assign(document.createElement('input'), { type: 'hidden', name, value: values[index] });
    form.append(input);
  });
  document.body.append(form);
  form.submit();
}
