export interface AttachedFile {
  readonly uri: string;
  readonly mime: string;
  /** In bytes; 0 when nobody can tell. */
  readonly size: number;
  readonly name?: string;
}

/** What one attached document may weigh: 15 MiB. */
export const FILE_MAX_BYTES = 15_728_640;

const ACCEPTED: ReadonlySet<string> = new Set(['application/pdf', 'image/jpeg', 'image/png']);

/** Why a file cannot be attached to a request; null when it can. */
export function fileError({ mime, size }: Pick<AttachedFile, 'mime' | 'size'>): 'file_type' | 'file_size' | null {
  if (!ACCEPTED.has(mime)) return 'file_type';
  return size > 0 && size <= FILE_MAX_BYTES ? null : 'file_size';
}
