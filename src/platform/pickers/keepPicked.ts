import { files } from '../files/files';
import { PICKED_FOLDER } from './pickedFolders';

/** A browser hands out bytes, and the rest of the app wants a file of its own. */
export function keepPicked(bytes: Uint8Array, ending: string): string {
  const path = `${PICKED_FOLDER}/${crypto.randomUUID()}.${ending}` as const;
  files.write(path, bytes);
  return files.uri(path);
}
