/*
 * Decides what the family chooser looks like and where a choice leads, depending on the flow that
 * opened it. `familyChooserFlow` looks the flow up in a table and falls back on the settings for
 * personal data. A new flow with its own chooser needs just an entry in `FLOWS`.
 */
import { FlowName } from '@core/model/app/flow-name';
import { GtmToolCategory, GtmToolName } from '@shell/analytics/gtm-tracker';

/** What the family chooser shows in one flow, and where it leads. */
export interface FamilyChooserFlow {
  title: string;
  /**
   * Which people are listed; a wrong value here changes who can be chosen, not just how they look.
   */
  list: 'family' | 'names-only' | 'isi-card-holders';
  dividerTitle?: string;
  bottomDescription?: string;
  tool: { ToolName: GtmToolName; ToolCategory: GtmToolCategory };
  /**
   * The route that the chooser leads to.
   */
  target: string;
}

/**
 * Shared by several flows as one object, so a change here alters what each of them reports to
 * analytics.
 */
const MY_FOLDER = { ToolName: GtmToolName.MY_FOLDER, ToolCategory: GtmToolCategory.INFORM };

/**
 * The fallback, kept outside `FLOWS` because it belongs to no single flow.
 */
const PERSONAL_DATA: FamilyChooserFlow = {
  title: 'SHARED.MY-FAMILY-AND-ME',
  list: 'family',
  dividerTitle: 'SHARED.MY-FAMILY-AND-ME',
  tool: MY_FOLDER,
  target: '/personal-data/details',
};

/**
 * `Partial` lets a flow be absent without a compile error, so forgetting an entry shows up only as
 * the fallback page.
 */
const FLOWS: Partial<Record<FlowName, FamilyChooserFlow>> = {
  [FlowName.communicationPreferences]: {
    title: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.MENU-SETTINGS-TITLE',
    list: 'names-only',
    bottomDescription: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.GENERAL-INFORMATION',
    tool: MY_FOLDER,
    target: '/personal-data/communication-preferences',
  },
  [FlowName.iRdv]: {
    title: 'CONCERNED-PERSON.TITLE',
    list: 'family',
    dividerTitle: 'CONCERNED-PERSON.RENDEZVOUS',
    tool: { ToolName: GtmToolName.CONTACT, ToolCategory: GtmToolCategory.CONTACT },
    target: '/contact-information',
  },
  [FlowName.hospitalizationDeclaration]: {
    title: 'CONCERNED-PERSON.TITLE',
    list: 'family',
    dividerTitle: 'CONCERNED-PERSON.HOSPITALIZATION',
    tool: { ToolName: GtmToolName.DECLARATION, ToolCategory: GtmToolCategory.DECLARE },
    target: '/contact-information',
  },
  [FlowName.eFormsRefunds]: {
    title: 'SHARED.FOR-WHO',
    list: 'family',
    dividerTitle: 'EFORMS.SELECTION.WHO-IS-CONCERNED',
    tool: MY_FOLDER,
    target: '/e-forms/refund-forms-list',
  },
  [FlowName.isi]: {
    title: 'ISI.SELECTION.TITLE',
    list: 'isi-card-holders',
    dividerTitle: 'ISI.SELECTION.DIVIDER',
    tool: MY_FOLDER,
    target: '/personal-data/isi/isi-details',
  },
  [FlowName.BIM]: {
    title: 'BIM-CERTIFICATE.HEADER',
    list: 'family',
    dividerTitle: 'SHARED.FOR-WHO',
    tool: MY_FOLDER,
    target: '/personal-data/bim/additional-refunds',
  },
};

/** Every flow without a chooser of its own, and no flow at all, leads to the member's file. */
export function familyChooserFlow(flowName: FlowName | undefined): FamilyChooserFlow {
  // Without a flow name the lookup is skipped, and a name without an entry gives undefined; `||`
  // sends both to the fallback.
  return (flowName && FLOWS[flowName]) || PERSONAL_DATA;
}
