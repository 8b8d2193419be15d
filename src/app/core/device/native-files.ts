import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

const FOLDER = 'member-files';

/**
 * The member's files on the phone. They hold health data, so their folder lies in the app's private directory `Data`:
 * `Documents` is shared with other apps on Android. The plugin is loaded with `import()` to keep the first download small.
 */
@Injectable({ providedIn: 'root' })
export class NativeFiles {
  /** Gives the URI of the written file. */
  async write(fileName: string, base64: string): Promise<string> {
    const { Filesystem, Directory } = await import('@capacitor/filesystem');
    const file = { path: `${FOLDER}/${fileName}`, directory: Directory.Data };
    await Filesystem.writeFile({ ...file, data: base64, recursive: true });
    return (await Filesystem.getUri(file)).uri;
  }

  /** Also removes the files of earlier runs. In a browser there are none. */
  async removeAll(): Promise<void> {
    if (!Capacitor.isNativePlatform()) {
      return;
    }
    const { Filesystem, Directory } = await import('@capacitor/filesystem');
    try {
      await Filesystem.rmdir({ path: FOLDER, directory: Directory.Data, recursive: true });
    } catch (failure) {
      // Removing a folder that was never made fails too, and iOS may give that no error code of its own.
      const { files } = await Filesystem.readdir({ path: '', directory: Directory.Data });
      if (files.some(({ name }) => name === FOLDER)) {
        throw failure;
      }
    }
  }
}
