/** How an ordered incapacity certificate reaches the member. */
export enum DocumentDelivery {
  POST = 'post',
  PDF = 'pdf',
}
