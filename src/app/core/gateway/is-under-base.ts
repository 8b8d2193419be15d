/** Whether the URL `address` has the same server as `base` and lies under its path. An empty base matches nothing. */
export function isUnderBase(address: string, base: string): boolean {
  if (!base) {
    return false;
  }
  const [target, root] = [address, base].map(text => new URL(text, document.baseURI));
  return target.origin === root.origin && target.pathname.startsWith(root.pathname);
}
