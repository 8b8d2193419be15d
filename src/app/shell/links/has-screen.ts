import type { Route, Router, Routes } from '@angular/router';

/** Whether `url` is a route of the app that has a screen. The leading "/" may be left out. */
export async function isScreenUrl(router: Router, url: string): Promise<boolean> {
  if (/^([a-z][a-z\d+.-]*:|\/\/)/i.test(url)) {
    return false;
  }
  const segments = router.parseUrl(url).root.children['primary']?.segments.map(({ path }) => path) ?? [];
  return hasScreen(router.config, segments);
}

/** Whether the router has a screen for this URL. A catch-all route that only redirects doesn't count. */
export async function hasScreen(routes: Routes, segments: string[]): Promise<boolean> {
  for (const route of routes) {
    const rest = restAfter(route, segments);
    if (rest && (await isEndOrGoesOn(route, rest))) {
      return true;
    }
  }
  return false;
}

async function isEndOrGoesOn(route: Route, rest: string[]): Promise<boolean> {
  const isEnd = rest.length === 0 && (route.redirectTo ?? route.component ?? route.loadComponent) !== undefined;
  const children = route.children ?? ((await route.loadChildren?.()) as Routes | undefined);
  return isEnd || (!!children && hasScreen(children, rest));
}

/** The URL segments that remain for the route's children, or nothing when the route doesn't match. */
function restAfter({ path = '', redirectTo }: Route, segments: string[]): string[] | undefined {
  if (path === '**') {
    return redirectTo === undefined ? [] : undefined;
  }
  const parts = path.split('/').filter(Boolean);
  const fits = parts.every((part, index) => (part.startsWith(':') ? !!segments[index] : part === segments[index]));
  return fits ? segments.slice(parts.length) : undefined;
}
