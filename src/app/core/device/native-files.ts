import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import type { Directory } from '@capacitor/filesystem';

const FOLDER = 'member-files';
/** On Android, the folder of the app in which the camera leaves its pictures. */
const CAMERA_FOLDER = 'Pictures';
const PHOTO = /\.jpe?g/;
/** What a member can choose for a form. */
const CHOSEN_FILE = /\.(jpe?g|png|pdf)/i;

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
    const { Directory } = await import('@capacitor/filesystem');
    await removeFolder(FOLDER, Directory.Data);
  }

  /**
   * The camera plugin keeps a copy of each picture that it hands over, and the file chooser of an iPhone may keep one of
   * each file, in a folder of its own. The member's own library is not touched.
   */
  async removePhotos(): Promise<void> {
    if (!Capacitor.isNativePlatform()) {
      return;
    }
    const { Directory } = await import('@capacitor/filesystem');
    if (Capacitor.getPlatform() === 'android') {
      await removeFiles(PHOTO);
      await removeFolder(CAMERA_FOLDER, Directory.External);
    } else {
      await removeFiles(CHOSEN_FILE, { withSubfolders: true });
    }
  }
}

async function removeFiles(names: RegExp, { withSubfolders = false, folder = '' } = {}): Promise<void> {
  const { Filesystem, Directory } = await import('@capacitor/filesystem');
  const directory = Directory.Temporary;
  const { files } = await Filesystem.readdir({ path: folder, directory });
  const removals = files.map(async ({ name, type }) => {
    const path = folder ? `${folder}/${name}` : name;
    if (type === 'directory') {
      await (withSubfolders && removeFiles(names, { withSubfolders, folder: path }));
    } else if (names.test(name)) {
      await Filesystem.deleteFile({ path, directory });
    }
  });
  await Promise.all(removals);
}

async function removeFolder(path: string, directory: Directory): Promise<void> {
  const { Filesystem } = await import('@capacitor/filesystem');
  try {
    await Filesystem.rmdir({ path, directory, recursive: true });
  } catch (failure) {
    // Removing a folder that was never made fails too, and iOS may give that no error code of its own.
    const { files } = await Filesystem.readdir({ path: '', directory });
    if (files.some(({ name }) => name === path)) {
      throw failure;
    }
  }
}
