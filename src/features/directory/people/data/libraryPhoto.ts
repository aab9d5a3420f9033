import { currentGate } from '@/core/feature/gate';
import { perOwner } from '@/core/feature/perOwner';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { readLibraryBytes } from '@/core/sync/library/libraryReads';
import { toBase64 } from '@/ui/paper/toBase64';

import type { DirectoryPerson } from '../../colleagues';

const DIRECTORY_PHOTO_MAX_BYTES = 409_600;

const made = perOwner(() => new Map<string, string>());

function sniff(bytes: Uint8Array): string {
  if (bytes[0] === 137 && bytes[1] === 80) return 'image/png';
  return bytes[0] === 82 && bytes[1] === 73 && bytes[8] === 87 ? 'image/webp' : 'image/jpeg';
}

/** A colleague's photo from the offline library, as a data URI. A miss is not remembered: it may yet arrive. */
function libraryPhoto(id: string): string | null {
  if (currentGate() !== 'open') return null;
  const known = made().get(id);
  if (known) return known;
  const read = readLibraryBytes('directory', id, { payrollSensitive: false });
  const bytes = 'value' in read ? read.value : null;
  if (!bytes?.length || bytes.length > DIRECTORY_PHOTO_MAX_BYTES) return null;
  const uri = `data:${sniff(bytes)};base64,${toBase64(bytes)}`;
  made().set(id, uri);
  return uri;
}

/** Only for an entry without a photo version: with one, the avatar does not look at it. */
export function useLibraryPhoto({ id, photoV }: DirectoryPerson): string | null {
  useVaultStatus(({ library }) => photoV === undefined && library);
  return photoV === undefined ? libraryPhoto(id) : null;
}
