/** Opens the system's file chooser for one file of these types; nothing comes back when the member cancels. */
export async function chooseFile(mimeTypes: readonly string[]): Promise<File | undefined> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = mimeTypes.join(',');
  input.hidden = true;
  // The browser may garbage-collect an input that is not in the DOM before the member has chosen a file.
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
