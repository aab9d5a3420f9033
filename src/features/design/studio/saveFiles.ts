import { currentGate } from '@/core/feature/gate';
import { isSafeLink } from '@/core/net/safeLinks';
import { files } from '@/platform/files/files';
import { sharing } from '@/platform/share/sharing';
import { paperFile } from '@/ui/paper/paperFile';

import type { StudioSource } from '../desk/designSource';
import { fileUrl } from '../desk/fileVM';
import { isSavable, reloadStudioFiles, type StudioFileVM } from './studioFiles';

/** Of dots alone it would name a folder. */
export function safeName(name: string): string {
  const plainName = name.replace(/[^\w.-]+/g, '_').slice(-120);
  return /^\.*$/.test(plainName) ? 'file' : plainName;
}

/** Fetches a file to the disk and hands it to another app. Nothing stays behind. */
export async function saveFile(url: string | null, { name, mime }: StudioFileVM): Promise<boolean> {
  if (!isSafeLink(url)) return false;
  const path = paperFile(safeName(name));
  try {
    await files.download(url, path);
    // a large file takes long, and nothing is shared behind the lock
    if (currentGate() !== 'open') return false;
    await sharing.share(path, { mime: mime ?? 'application/octet-stream' });
    return true;
  } catch {
    return false;
  } finally {
    files.remove(path);
  }
}

/** One after the other; it stops at the first that fails. The links may run out on the way. */
export async function saveAll(
  source: StudioSource,
  id: string,
  onProgress: (done: number, total: number) => void,
): Promise<boolean> {
  let latest = await reloadStudioFiles(source, id);
  if (!latest) return false;
  const savable = latest.filter(isSavable);
  const anew = async () => (latest = (await reloadStudioFiles(source, id)) ?? []);
  for (const [done, file] of savable.entries()) {
    onProgress(done, savable.length);
    if (!(await saveFile(await fileUrl(latest.find(({ key }) => key === file.key) ?? file, anew), file))) return false;
  }
  return true;
}
