/** Home's header. The button on its right shows a pictogram or a text, and nothing when both are given. */
export interface NavBarHomePageData {
  title?: string;
  rightBtnPicto?: string;
  rightBtnText?: string;
}
