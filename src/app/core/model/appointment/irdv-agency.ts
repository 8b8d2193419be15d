/** An agency that takes appointments. */
export interface IrdvAgency {
  id: number;
  name: string;
  address: string;
  zipcode: number;
  locality: string;
  email: string;
  phoneNumber: string;
  longitude: number;
  latitude: number;
  isActive: boolean;
}
