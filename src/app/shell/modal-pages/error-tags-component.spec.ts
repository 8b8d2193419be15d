import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import french from '../../../../public/assets/translation/fr.json';
import { TimeoutEventsService } from '@core/gateway/timeout-events-service';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { BaseContactPageService } from '../contact/base-contact-page-service';
import { eventually } from '@testing/eventually';
import { useApp } from '@testing/test-session';
import { ErrorTagsComponent } from './error-tags-component';
import type { ErrorTagsData } from './error-tags-data';
import { ErrorsService } from './errors-service';

const CONTACT = 'Contactez Velora';
const NOT_A_MEMBER =
  "Vous n'êtes pas affilié à une fédération de Velora. Vérifiez les données que vous avez introduites.";
const NO_ACCESS =
  "Votre affiliation couvre uniquement les avantages complémentaires. Elle ne donne pas accès à l'application.";
const TOO_YOUNG = [
  "Vous êtes en dessous de l'âge autorisé pour utiliser cette application.",
  'Vos parents ou votre tuteur légal peuvent se connecter avec leur propre compte.',
];
const OTHER_FEDERATION = ['Vous êtes affilié à la fédération 306.', 'Connectez-vous sur le site de votre fédération.'];
const DUTCH = [
  'Vous êtes affilié à une fédération néerlandophone',
  'Veuillez vous connecter sur le site néerlandophone',
];

describe('ErrorTagsComponent', () => {
  useApp();

  beforeEach(() => {
    TestBed.inject(TranslateService).setTranslation('fr', french);
    TestBed.inject(TranslateService).use('fr');
  });
  afterEach(() => vi.restoreAllMocks());

  function show(card: ErrorTagsData): HTMLElement {
    const fixture = TestBed.createComponent(ErrorTagsComponent);
    fixture.componentRef.setInput('inputErrorTagsData', card);
    fixture.detectChanges();
    return fixture.nativeElement as HTMLElement;
  }

  const cardOf = (errorCode: string) => TestBed.inject(ErrorsService).manageNewErrorFromDataPower({ errorCode })!;
  const textsIn = (element: HTMLElement, selector: string) =>
    [...element.querySelectorAll(selector)].flatMap(({ textContent }) => textContent?.replace(/\u00a0/g, ' ') || []);

  // What the member reads, and the buttons from top to bottom.
  it.each<[string, string[], string[]]>([
    [
      'KELO_ACCOUNT_CREATION_PENDING',
      ['Votre compte est en cours de création.', 'Vous recevrez votre mot de passe par la poste dans 3 à 5 jours.'],
      ['OK'],
    ],
    ['MUT_306', OTHER_FEDERATION, ['Ouvrir le site de Tandu', 'OK']],
    ['MUT_OTHER', DUTCH, ['Ouvrir le site de Pelda', 'OK']],
    ['ERR_AGE', TOO_YOUNG, ['OK']],
    [
      '401',
      ['Télécharger la nouvelle version', 'Mettez à jour votre application Velora pour continuer à en profiter.'],
      ['Télécharger la nouvelle version', 'Plus tard'],
    ],
    [
      '408',
      ["Le service n'est pas disponible pour le moment.", 'Veuillez réessayer dans quelques instants.'],
      ["C'est compris !"],
    ],
    ['UNAUTHORIZED', ['Une erreur est survenue.', 'Veuillez réessayer ou contactez-nous.'], [CONTACT, 'OK']],
    ['CONTACT_US', ['Une erreur est survenue.', 'Contactez-nous.'], [CONTACT, 'OK']],
    ['404', ['Une erreur est survenue.', 'Contactez-nous.'], [CONTACT, 'OK']],
    [
      'ITSME_ERR',
      ['Nous avons des difficultés pour vous connecter à itsme.', 'Veuillez réessayer.'],
      [CONTACT, 'Réessayer'],
    ],
    ['INV_LOCKED', ['Votre compte est bloqué.'], ['Comment réactiver mon compte ?', 'OK']],
    ['INV_USER', ['Vous n’avez pas l’autorisation d’effectuer cette action.'], [CONTACT, 'OK']],
    ['ERR_AC_ONLY', [NO_ACCESS], ['OK']],
    [
      'INV_ID_1_4',
      ['Vos identifiants sont invalides. Après plusieurs essais, votre compte sera bloqué par sécurité.'],
      ['OK'],
    ],
    [
      'INV_ID_5_9',
      ['Vos identifiants sont invalides. Par sécurité, votre compte sera bloqué après plusieurs tentatives.'],
      ['OK'],
    ],
    ['INV_SESSION', ['Pour des raisons de sécurité, nous vous avons déconnecté.'], ['OK']],
    ['INV_TOKEN', ['Pour des raisons de sécurité, nous vous avons déconnecté.'], ['OK']],
    ['bad_credentials', ['Identifiants invalides'], ['OK']],
    ['IMPOSSIBLE_ACTION', ['Action impossible'], [CONTACT, 'OK']],
    ['UNKNOWN-AFFILIATE', ['Connexion impossible', NOT_A_MEMBER, 'E001'], ['OK']],
    ['OTHER-FEDERATION-AFFILIATE', ['Connexion impossible', NOT_A_MEMBER, 'E002'], ['OK']],
    ['IS-306-AFFILIATE', [...OTHER_FEDERATION, 'E003'], ['Ouvrir le site de Tandu', 'OK']],
    ['IS-NDLS-AFFILIATE', [...DUTCH, 'E004'], ['Ouvrir le site de Pelda', 'OK']],
    ['NO-CONTRACT-AFFILIATE', ['Connexion impossible', NOT_A_MEMBER, 'E005'], [CONTACT, 'OK']],
    [
      'NO-OPEN-AO-CONTRACT-AFFILIATE',
      [NO_ACCESS, 'Veuillez prendre contact avec nos services', 'E006'],
      [CONTACT, 'OK'],
    ],
    [
      'BLOCKED-KELO-ACCOUNT',
      ['Connexion impossible', "Vous n'êtes pas autorisé à vous connecter", 'E007'],
      [CONTACT, 'OK'],
    ],
    ['TOO-YOUNG', [...TOO_YOUNG, 'E008'], ['OK']],
    ['UNEXPECTED-ERROR', ['Erreur de connexion', 'Veuillez ré-essayer', 'E009'], [CONTACT, 'OK']],
    ['TERRITORIUM_HISTORY', ['Contactez-nous, il y a un problème dans votre dossier.', 'E010'], [CONTACT, 'OK']],
    ['WRONG-PASSWORD', ['Identifiants invalides', 'E011'], [CONTACT, 'OK']],
    ['EXPIRED-PASSWORD', ['Identifiants invalides', 'E012'], [CONTACT, 'OK']],
    ['NO-KELO-ACCOUNT', ['Pas de compte', 'E013'], [CONTACT, 'OK']],
    // Codes that nobody has foreseen are shown as they came.
    ['New_Code', ['Une erreur est survenue.', 'Erreur : New_Code'], [CONTACT, 'OK']],
    ['constructor', ['Une erreur est survenue.', 'Erreur : constructor'], [CONTACT, 'OK']],
    ['<img src=x>', ['Une erreur est survenue.', 'Erreur : <img src=x>'], [CONTACT, 'OK']],
  ])('explains %s', (errorCode, texts, buttons) => {
    const card = show(cardOf(errorCode));
    expect(textsIn(card, 'app-message > :is(h1, p)')).toEqual(texts);
    expect(textsIn(card, 'ion-footer ion-button')).toEqual(buttons);
  });

  it('offers to try again while a request waits for the answer', () => {
    TestBed.inject(TimeoutEventsService).getUserChoice().subscribe();
    expect(textsIn(show(cardOf('408')), 'ion-footer ion-button')).toEqual(['Réessayer', "C'est compris !"]);
  });

  it('offers to contact the fund for the tag of an itsme link, and only to close a card without a tag', () => {
    const messageOfError = 'SHARED.ERROR-OCCURED';
    expect(textsIn(show({ messageErrorTag: 'CONTACT-US', messageOfError }), 'ion-button')).toContain(CONTACT);
    expect(textsIn(show({ messageOfError }), 'ion-footer ion-button')).toEqual(['OK']);
  });

  it('hands the contact page what it needs to unlock an account', async () => {
    const navigate = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);
    show({ ...cardOf('INV_LOCKED'), userId: '85031500293' })
      .querySelector<HTMLElement>('#FirstLogin-Button-ContactVelora')!
      .click();
    await eventually(() => expect(navigate).toHaveBeenCalledWith('/contact'));
    expect(TestBed.inject(BaseContactPageService).getContactPageParams()).toEqual({
      actionsToDisplay: ['EMAIL', 'PHONE', 'MAP'],
      customTitle: 'CONTACT.CONTACT-VELRA-TO-UNLOCK',
      emailSubject: 'CONTACT.EMAIL-SUBJECT-REACTIVE-ACCOUNT',
      federationToContact: null,
      defaultBackUrl: '/its-me-login',
      niss: '85031500293',
    });
  });

  it.each([
    ['MUT_306', 'https://www.tandu.example/'],
    ['IS-NDLS-AFFILIATE', 'https://www.pelda.example/'],
  ])('leads a member with %s to their own site, and stays open', (code, site) => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    const close = vi.spyOn(TestBed.inject(MultiModalBaseService), 'goBack');
    show(cardOf(code)).querySelector<HTMLElement>('#FirstLogin-Button-SetErrorCode')!.click();
    expect(open).toHaveBeenCalledWith(site, '_self', undefined);
    expect(close).not.toHaveBeenCalled();
  });
});
