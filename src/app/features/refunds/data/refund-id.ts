/** A refund id is Base64 text. Its clear identifier is the decoded text up to the first blank, and empty without one. */
export function getUnencryptedRefundId(refundId: string): string {
  try {
    const decoded = atob(refundId);
    return decoded.slice(0, Math.max(decoded.indexOf(' '), 0));
  } catch {
    return '';
  }
}

/**
 * The gateway writes one refund under several ids, which share their clear identifier. An empty clear identifier says
 * nothing, so such an id matches only itself: anything else could show another person's refund.
 */
export function isSameRefund(refundId: string, otherId: string): boolean {
  const clearId = getUnencryptedRefundId(refundId);
  return clearId ? clearId === getUnencryptedRefundId(otherId) : refundId === otherId;
}
