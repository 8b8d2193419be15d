import type { MemberAddress, MemberData } from '@core/model/member/member-data';

export const LEGAL_ADDRESS = '1';
export const SECONDARY_ADDRESS = '2';

export interface MemberAddressLink {
  member: MemberData;
  address: MemberAddress;
}

export interface MembersByAddress {
  members: MemberData[];
  address: MemberAddress;
}

const PLACE_FIELDS = ['street', 'houseNumber', 'boxNumber', 'postalCode', 'locality', 'countryCode'] as const;

export function addressesOf(member: MemberData | undefined, types: readonly string[]): MemberAddress[] {
  return member?.addresses?.filter(({ addressType }) => types.includes(addressType)) ?? [];
}

export function legalAddressOf(member: MemberData): MemberAddress | undefined {
  return addressesOf(member, [LEGAL_ADDRESS]).at(-1);
}

export function hasLegalAndSecondaryAddress(member: MemberData): boolean {
  return [LEGAL_ADDRESS, SECONDARY_ADDRESS].every(type => addressesOf(member, [type]).length > 0);
}

/** The groups and their members keep the order of `links`. */
export function groupMembersByAddress(links: readonly MemberAddressLink[]): MembersByAddress[] {
  const groups = new Map<string, MembersByAddress>();
  for (const { member, address } of links) {
    const place = JSON.stringify(PLACE_FIELDS.map(field => address[field] || ''));
    const group = groups.get(place) ?? { members: [], address };
    group.members.push(member);
    groups.set(place, group);
  }
  return [...groups.values()];
}
