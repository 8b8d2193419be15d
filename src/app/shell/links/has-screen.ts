import type { Route, Router, Routes } from '@angular/router';
import { isLoginPage } from '../page/app-service';

/**
 * Whether an address from outside the app's code may be opened. The leading "/" may be left out. Sign-in pages and
 * unknown routes may not: both erase what is stored on the phone.
 */
export async function isOpenToLinks(router: Router, url: string): Promise<boolean> {
  if (/^([a-z][a-z\d+.-]*:|\/\/)/i.test(url)) {
    return false;
  }
  // The router reads a malformed address as the empty one, which leads to the splash screen.
  const { primary, ...otherOutlets } = router.parseUrl(url).root.children;
  if (!primary || primary.hasChildren() || Object.keys(otherOutlets).length > 0) {
    return false;
  }
  const segments = primary.segments.map(({ path }) => path);
  return !isLoginPage(segments[0] ?? '') && hasScreen(router.config, segments);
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
