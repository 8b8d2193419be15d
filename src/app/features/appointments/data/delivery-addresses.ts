/*
 * Picks the addresses to which a member's post can go and gathers members who share one. Links of
 * one member to one address go in, and groups of members per address come out, ready to be shown
 * as one card each.
 */
import type { MemberAddress, MemberData } from '@core/model/member/member-data';
import { LEGAL_ADDRESS, SECONDARY_ADDRESS, addressesOf } from '@features/personal-data/data/addresses';

export interface MemberAddressLink {
  member: MemberData;
  address: MemberAddress;
}

export interface MembersByAddress {
  members: MemberData[];
  address: MemberAddress;
}

const PLACE_FIELDS = ['street', 'houseNumber', 'boxNumber', 'postalCode', 'locality', 'countryCode'] as const;

/** The last legal address. With `withFallback`, a user who has none gets their first address. */
export function getCurrentUserAddress(user: MemberData, { withFallback = false } = {}): MemberAddress | undefined {
  return addressesOf(user, LEGAL_ADDRESS).at(-1) ?? (withFallback ? user.addresses?.[0] : undefined);
}

export function hasLegalAndSecondaryAddress(member: MemberData): boolean {
  return [LEGAL_ADDRESS, SECONDARY_ADDRESS].every(type => addressesOf(member, type).length > 0);
}

/** The groups and their members keep the order of `links`. */
export function groupMembersByAddress(links: readonly MemberAddressLink[]): MembersByAddress[] {
  const groups = new Map<string, MembersByAddress>();
  for (const { member, address } of links) {
    // A box number that is null, missing or empty gives the same key, so such addresses fall
    // together. The JSON form keeps neighbouring fields apart: house 1 with box 12 differs from
    // house 11 with box 2.
    const place = JSON.stringify(PLACE_FIELDS.map(field => address[field] || ''));
    const group = groups.get(place) ?? { members: [], address };
    group.members.push(member);
    groups.set(place, group);
  }
  return [...groups.values()];
}
