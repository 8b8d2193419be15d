/**
 * Describes what the hospitalisation declaration offers to choose from: rooms, reasons and
 * hospitals. The values of `RoomType` are French words, so changing one changes the data and not
 * just a name.
 */
export enum RoomType {
  single = 'Individuel',
  shared = 'Commune',
}

export interface SMAHospitalisationDeclarationReason {
  supplementaryCommentRequired: boolean;
  title: string | null;
}

export interface SMAHospitalisationDeclarationHospital {
  commonRoomPartner: boolean;
  singleRoomPartner: boolean;
  /** The name of the hospital. */
  firstname: string | null;
  street: string | null;
  postalCode: string | null;
  locality: string | null;
  phoneNumber: string | null;
  refundPerc: string | null;
}
