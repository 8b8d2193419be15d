/**
 * The suffix makes the bundler treat an element's file as another one than the file that `@ionic/angular/standalone`
 * imports. Without it, the element lands in the first download even if only a lazy screen registers it.
 */
declare module '@ionic/core/components/*?apart' {
  export function defineCustomElement(): void;
}
