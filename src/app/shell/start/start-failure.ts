import { NativeSplashScreen } from '@core/device/native-splash-screen';

/**
 * What a member sees when the app cannot even read its configuration. Nothing of the app runs at that moment, the
 * translations included, so the text stands here. Nothing stored is touched.
 */
export function showStartFailure(): void {
  const message = document.createElement('main');
  message.className = 'start-failure';

  const title = document.createElement('h1');
  title.className = 'C05AA';
  title.textContent = 'L’application n’a pas pu démarrer';

  const text = document.createElement('p');
  text.className = 'C05AC';
  text.textContent = 'Vérifiez votre connexion internet, puis réessayez. Vos données sont conservées.';

  const button = document.createElement('button');
  button.textContent = 'Réessayer';
  button.addEventListener('click', () => location.reload());

  message.append(title, text, button);
  document.body.classList.toggle('dark', matchMedia('(prefers-color-scheme: dark)').matches);
  document.querySelector('app-root')?.replaceWith(message);
  // The splash page, which normally does this, never opens.
  void new NativeSplashScreen().hide();
}
