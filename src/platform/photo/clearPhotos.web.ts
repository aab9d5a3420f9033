import { keptPhotos } from './keptPhotos';

/** Forgets every picture that was loaded. */
export async function clearPhotos(): Promise<void> {
  for (const address of keptPhotos.values()) URL.revokeObjectURL(address);
  keptPhotos.clear();
}
