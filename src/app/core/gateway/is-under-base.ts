/** Whether a request to `address` goes to the server and the folder that `base` names. An empty base names nothing. */
export function isUnderBase(address: string, base: string): boolean {
  if (!base) {
    return false;
  }
  const [target, root] = [address, base].map(text => new URL(text, document.baseURI));
  return target.origin === root.origin && target.pathname.startsWith(root.pathname);
}
