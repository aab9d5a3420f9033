import { FILE_MAX_BYTES } from '@/core/feature/fileError';
import type { TextKey } from '@/core/lang/i18n';
import { type PhotoPorts, type PickedFile } from '@/ui/pick/attachPorts';
import { pickActivityPhotos } from '@/ui/pick/pickActivityPhotos';
import type { PickKind } from '@/ui/pick/pickAttachment';

export interface ProofFile {
  readonly key: string;
  readonly uri: string;
  readonly mime: string;
  /** Null for a photo. */
  readonly name: string | null;
}

export interface ProofPorts {
  readonly photos: PhotoPorts;
  document(): Promise<PickedFile | null>;
  now(): number;
}

interface Picked {
  readonly files: readonly ProofFile[];
  /** Why not all that was chosen is there. */
  readonly error: TextKey | null;
}

/** Up to `room` files. A document that is empty, or whose size nobody can tell, is not taken either. */
export async function pickProof(ports: ProofPorts, source: PickKind, room: number): Promise<Picked> {
  if (room <= 0) return { files: [], error: null };
  const at = ports.now();
  if (source !== 'pdf') {
    const { files, skipped } = await pickActivityPhotos(source, room, ports.photos);
    return {
      files: files.map(({ uri, mime }, index) => ({ key: `p${at}-${index}`, uri, mime, name: null })),
      error: skipped > 0 ? 'news.photos_skipped' : null,
    };
  }
  const file = await ports.document();
  if (!file) return { files: [], error: null };
  const { uri, mime, name, size } = file;
  return size && size <= FILE_MAX_BYTES
    ? { files: [{ key: `f${at}`, uri, mime, name }], error: null }
    : { files: [], error: 'tasks.err_files_failed' };
}
