import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from '@shell/start/app-component';
import { appConfig } from '@shell/start/app-config';
import { showStartFailure } from '@shell/start/start-failure';

bootstrapApplication(AppComponent, appConfig).catch(failure => {
  console.error(failure);
  showStartFailure();
});
