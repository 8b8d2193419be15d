import { Component } from '@angular/core';

/**
 * A hidden animation in which the fund introduces itself among the stars. Its timeline, in seconds:
 *
 * | 1 to 5       | one sentence             |
 * | 7 to 12      | the logo, flying away    |
 * | 11.5 to 71.5 | a text that climbs away  |
 */
@Component({
  selector: 'app-sw-mode',
  template: `
    <p class="intro">Il était une fois, tout près de chez vous, une mutualité…</p>
    <img class="logo" alt="Velora" src="./assets/logos/logo-velora-sw.svg" />
    <div class="board">
      <div class="crawl">
        <p class="centered">Épisode I</p>
        <p class="centered">La santé pour tous</p>
        @for (paragraph of paragraphs; track paragraph) {
          <p>{{ paragraph }}</p>
        }
      </div>
    </div>
  `,
  styleUrl: './sw-mode-component.scss',
})
export class SwModeComponent {
  protected readonly paragraphs = [
    "Depuis toujours, on tombe malade. Et depuis toujours, quelqu'un passe apporter la soupe.",
    'Velora est née de cette idée toute simple : chacun donne un peu, et personne ne reste seul le jour où ça ne va pas.',
    'Ici, un bébé, une indépendante et un grand-père comptent autant les uns que les autres.',
    'Nos valeurs ? La solidarité, le respect, et des réponses claires à toutes les questions, même les petites.',
    'Derrière chaque remboursement, il y a une équipe qui espère que vous allez déjà mieux.',
    "Merci d'en faire partie. L'aventure continue, et c'est avec vous qu'elle est belle.",
    'velora.example',
  ];
}
