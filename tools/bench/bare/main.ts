/*
 * Starts the bare page as a standalone application with zone-based change detection and Ionic's
 * providers.
 */
import { provideZoneChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { BarePage } from './bare-page';

void bootstrapApplication(BarePage, { providers: [provideZoneChangeDetection(), provideIonicAngular()] });
