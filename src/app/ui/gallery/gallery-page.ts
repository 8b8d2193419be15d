import { Component, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonItem, IonItemDivider, IonList, IonRouterLink } from '@ionic/angular/standalone';
import { PageComponent } from '../components/page';
import { componentFamilies, templates } from './samples';

/** Everything that a new screen can be put together from. Look here before writing something new. */
@Component({
  selector: 'app-gallery',
  imports: [IonItem, IonItemDivider, IonList, IonRouterLink, PageComponent, RouterLink],
  template: `
    <app-page isGrey [header]="{ title: 'Composants', hideBackButtons: true }">
      <ion-list>
        @for (group of groups(); track group) {
          <ion-item-divider
            ><p class="C05AJ">{{ group.title }}</p></ion-item-divider
          >
          @for (link of group.links; track link) {
            <ion-item [routerLink]="link">{{ link.replace('/gallery/', '') }}</ion-item>
          }
        }
      </ion-list>
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class GalleryPage {
  protected readonly groups = signal([
    { title: 'Composants', links: Object.keys(componentFamilies).map(name => `/gallery/${name}`) },
    { title: 'Étapes modales', links: ['/gallery/modal-steps'] },
  ]);

  constructor() {
    void this.addTemplates();
  }

  private async addTemplates(): Promise<void> {
    for (const [name, load] of Object.entries(templates)) {
      const { samples } = await load();
      const links = Object.keys(samples).map(sample => `/gallery/${name}/${sample}`);
      this.groups.update(groups => [...groups, { title: name, links }]);
    }
  }
}
