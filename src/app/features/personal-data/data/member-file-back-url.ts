/** The page name of the member's file. No route has this path: the area's "**" redirect leads to that page. */
export const MEMBER_FILE_BACK_URL = 'personal-data/personal-data-details';
