import { FILE_MAX_BYTES } from '@/core/feature/fileError';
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

/** Up to `room` files. "too_large" also stands for a document that is empty, or whose size nobody can tell. */
export async function pickProof(ports: ProofPorts, source: PickKind, room: number): Promise<ProofFile[] | 'too_large'> {
  if (room <= 0) return [];
  const at = ports.now();
  if (source !== 'pdf') {
    const { files } = await pickActivityPhotos(source, room, ports.photos);
    return files.map(({ uri, mime }, index) => ({ key: `p${at}-${index}`, uri, mime, name: null }));
  }
  const file = await ports.document();
  if (!file) return [];
  const { uri, mime, name, size } = file;
  return size && size <= FILE_MAX_BYTES ? [{ key: `f${at}`, uri, mime, name }] : 'too_large';
}
