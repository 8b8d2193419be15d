import type { MemberAddress, MemberData } from '@core/model/member/member-data';

export const LEGAL_ADDRESS = '1';
export const SECONDARY_ADDRESS = '2';

/** The mapper passes the type on as the gateway sent it, which may be a number. */
export function hasType({ addressType }: MemberAddress, ...types: string[]): boolean {
  return types.includes(String(addressType));
}

/** In the gateway's order. */
export function addressesOf({ addresses }: MemberData, ...types: string[]): MemberAddress[] {
  return addresses?.filter(address => hasType(address, ...types)) ?? [];
}
