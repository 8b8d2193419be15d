/*
 * Reads the role of a person in a contract from the gateway's text. A text that is no value of the
 * enum gives undefined, so the role is then simply absent.
 */
import { memberOf } from '../readers';

export enum PolicyholderType {
  beneficiary = 'beneficiary',
  subscriber = 'subscriber',
  subscriberNotBeneficiary = 'subscriberNotBeneficiary',
  subscriberDORV = 'subscriberDORV',
  beneficiaryDORV = 'beneficiaryDORV',
  forcedBeneficiary = 'forcedBeneficiary',
  insuranceProposal = 'insuranceProposal',
  uninsured = 'uninsured',
}

export function getPolicyHolderType(text: unknown): PolicyholderType | undefined {
  return memberOf(PolicyholderType, text);
}
