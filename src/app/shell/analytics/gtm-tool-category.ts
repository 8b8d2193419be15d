/** What kind of thing the member does. */
export enum GtmToolCategory {
  CONSULT = 'Consult',
  /**
   * Name and value differ here, as they do for DECLARE: analytics events carry the text on the
   * right, not the name.
   */
  INFORM = 'Find out',
  DOWNLOAD = 'Download',
  SCAN = 'Scan',
  ORDER = 'Order',
  CONTACT = 'Contact',
  MANAGE_DATA = 'Manage data',
  DECLARE = 'Announce',
  SEND = 'Send',
  AFFILIATE_DATA = 'Affiliate data',
  COMMUNICATION = 'Communication',
  OTHER_INFORMATION = 'Other information',
  CREATE_DATA = 'Create data',
  COMPLETE_DATA = 'Complete data',
  SAVE = 'Save',
}
