import { File, Paths } from 'expo-file-system';
import { copyAsync } from 'expo-file-system/legacy';

import { random } from '../random/random';

/**
 * Copies a picked document into the app's own cache. It may lie in a cloud drive, and the package of the picker would wait
 * for it on the phone's main thread: the app stands still, and Android offers to close it.
 */
export async function bringDocument(source: string, name: string): Promise<string> {
  const copy = new File(Paths.cache, 'DocumentPicker', random.randomUUID() + (/\.\w+$/.exec(name)?.[0] ?? ''));
  copy.parentDirectory.create({ intermediates: true, idempotent: true });
  const isCopied = await new File(source).copy(copy).then(
    () => copy.size > 0, // many drives give a pipe, which that takes for an empty file
    () => false,
  );
  // This one reads everything to the end, but on the one thread of all Expo calls: the app's requests wait meanwhile.
  if (!isCopied) await copyAsync({ from: source, to: copy.uri });
  return copy.uri;
}
