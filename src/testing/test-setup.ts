import { registerLocaleData } from '@angular/common';
import localeFrBe from '@angular/common/locales/fr-BE';

registerLocaleData(localeFrBe);

// Node 25 and later have storages of their own, which hide those of jsdom; `localStorage` is even undefined there.
const { window: browser } = (globalThis as unknown as { jsdom: { window: Window } }).jsdom;
for (const storage of ['localStorage', 'sessionStorage'] as const) {
  Object.defineProperty(globalThis, storage, { configurable: true, value: browser[storage] });
}

// Every browser has `Blob.text()`, but jsdom does not.
Blob.prototype.text ??= function (this: Blob) {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsText(this);
  });
};
