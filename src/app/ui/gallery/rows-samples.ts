import { Component } from '@angular/core';

@Component({ selector: 'app-rows-samples', template: `` })
export class RowsSamplesComponent {}
