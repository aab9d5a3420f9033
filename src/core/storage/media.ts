import type { FilePath, Files } from '@/platform/files/port';

/** Photos and recordings made without a network. Their names are unique, and rows of `local_files` point to them. */
export const MEDIA_DIR_NAME = 'offline-media';
const FOLDER = `documents/${MEDIA_DIR_NAME}` as const;

const nameOf = (localUri: string): string => localUri.slice(localUri.lastIndexOf('/') + 1);

/** Copies the file and gives the path to keep. Not an address: the browser's last only until the page is left. */
export function persistToMediaDir(files: Files, uri: string, name: string): FilePath {
  files.write(`${FOLDER}/${name}`, files.readUriNow(uri));
  return `${FOLDER}/${name}`;
}

/** The address of a kept file, for a view or an upload; null when the file is gone. */
export function mediaUri(files: Files, localUri: string): string | null {
  const path = `${FOLDER}/${nameOf(localUri)}` as const;
  return files.exists(path) ? files.uri(path) : null;
}

/** A file that is missing or cannot be deleted fails nobody. */
export function deleteMedia(files: Files, localUris: readonly string[]): void {
  for (const uri of localUris) {
    try {
      if (nameOf(uri)) files.remove(`${FOLDER}/${nameOf(uri)}`);
    } catch {
      // the folder goes with the account
    }
  }
}

/** Deletes every file that none of these addresses names. */
export function keepOnlyMedia(files: Files, localUris: readonly string[]): void {
  const kept = new Set(localUris.map(nameOf));
  deleteMedia(
    files,
    files.list(FOLDER).filter((name) => !kept.has(name)),
  );
}
