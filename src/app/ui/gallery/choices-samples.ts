import { Component } from '@angular/core';

@Component({ selector: 'app-choices-samples', template: `` })
export class ChoicesSamplesComponent {}
