/*
 * Builds the gallery's index, a page of links grouped under headings. On construction it loads the
 * template modules, reads the names of their samples and stores the finished groups in a signal.
 * Until then the list is empty, which the page takes as its waiting state.
 */
import { Component, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonItem, IonRouterLink } from '@ionic/angular/standalone';
import { PageComponent } from '@ui/components/page-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { componentFamilies, templates } from './samples';

interface Group {
  title: string;
  /**
   * Addresses are absolute router paths, so they work wherever the link stands.
   */
  links: { name: string; address: string }[];
}

/** Everything that a new screen can be put together from. Look here before writing something new. */
@Component({
  selector: 'app-gallery',
  imports: [IonItem, IonRouterLink, PageComponent, RouterLink, RowGroupComponent],
  template: `
    <app-page isGrey [header]="{ title: 'Composants', hideBackButtons: true }" [isWaiting]="!groups().length">
      @for (group of groups(); track group) {
        <app-row-group [label]="group.title">
          @for (link of group.links; track link) {
            <ion-item [routerLink]="link.address">{{ link.name }}</ion-item>
          }
        </app-row-group>
      }
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class GalleryPage {
  protected readonly groups = signal<Group[]>([]);

  constructor() {
    void this.findSamples().then(groups => this.groups.set(groups));
  }

  private async findSamples(): Promise<Group[]> {
    // The modal steps have a route of their own outside the component families, so their name is
    // added by hand.
    const pages = [...Object.keys(componentFamilies), 'modal-steps'];
    return [
      { title: 'Composants', links: pages.map(name => ({ name, address: `/gallery/${name}` })) },
      ...(await Promise.all(
        Object.entries(templates).map(async ([title, load]) => {
          // A template titled help with a sample named full gets /gallery/help/full, which fits
          // the :template/:sample route.
          const names = Object.keys((await load()).samples);
          return { title, links: names.map(name => ({ name, address: `/gallery/${title}/${name}` })) };
        }),
      )),
    ];
  }
}
