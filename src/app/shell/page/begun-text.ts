const texts = new WeakMap<object, object>();

/**
 * What a member is writing about `subject`, as a record that the page changes in place. The lock destroys the page, and
 * the one that opens again after it is about the same subject. A new tap makes a new subject, and so an empty page.
 */
export function textBegunAbout<T extends object>(subject: object, begin: () => T): T {
  const text = (texts.get(subject) as T | undefined) ?? begin();
  texts.set(subject, text);
  return text;
}
