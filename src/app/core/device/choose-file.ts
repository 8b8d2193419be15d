/** Opens the system's file chooser for one file of these types; nothing comes back when the member cancels. */
export async function chooseFile(mimeTypes: readonly string[]): Promise<File | undefined> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = mimeTypes.join(',');
  input.hidden = true;
  // An input that is no part of the page may be gone before the member has chosen.
  document.body.append(input);
  try {
    return await new Promise(resolve => {
      input.onchange = () => resolve(input.files?.[0]);
      input.oncancel = () => resolve(undefined);
      input.click();
    });
  } finally {
    input.remove();
  }
}
