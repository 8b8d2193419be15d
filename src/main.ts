import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './app/shell/start/app-component';
import { appConfig } from './app/shell/start/app-config';
import { showStartFailure } from './app/shell/start/start-failure';

bootstrapApplication(AppComponent, appConfig).catch(failure => {
  console.error(failure);
  showStartFailure();
});
