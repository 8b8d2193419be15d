/** Groups of rows in the summary of a hospitalisation declaration; each value names the page that edits the group. */
export enum SummaryGroupName {
  contactInfo = 'contact-infos',
  hospitalizationContext = 'hospitalization-context',
  hospitalizationInformations = 'hospitalization-informations',
}
