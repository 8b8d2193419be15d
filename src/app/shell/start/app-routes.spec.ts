/*
 * Checks that the route table built with the production flag sends a consent address to home.
 */
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { environment } from '@core/config/environment';

describe('appRoutes', () => {
  it('lead members home from a choice that the fund would not record', async () => {
    // The table picks its consent entry while its module is evaluated, so the flag must be set
    // before the dynamic import.
    environment.production = true;
    const { appRoutes } = await import('./app-routes');
    environment.production = false;
    TestBed.configureTestingModule({ providers: [provideRouter(appRoutes)] });
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/consent/share-access');
    expect(router.url).toBe('/home');
  });
});
