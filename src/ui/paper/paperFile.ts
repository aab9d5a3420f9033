import type { FilePath } from '@/platform/files/port';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';

/**
 * What no file system takes, brackets and ^, which break the phone's file addresses, what would lead into another folder, and
 * marks that make a name read as another one.
 */
// eslint-disable-next-line no-control-regex
const FORBIDDEN = /[\\/:*?"<>|^[\]\u0000-\u001f\u007f\u200e\u200f\u202a-\u202e\u2066-\u2069]+/g;
const OUTER = /^[\s.-]+|[\s.-]+$/g;
/** Arabic letters take two bytes each, and a name may have 255. */
const MAX_LETTERS = 120;

/** A plain file name out of one that somebody else made up; `fallback` when nothing of it is left. */
export function safeFileName(name: string | null | undefined, fallback: string): string {
  const plain = (name ?? '').replace(FORBIDDEN, '-').replace(OUTER, '');
  if (plain.length <= MAX_LETTERS) return plain || fallback;
  const ending = /\.\w{1,5}$/.exec(plain)?.[0] ?? '';
  return plain.slice(0, MAX_LETTERS - ending.length) + ending;
}

/** Where a paper of this name lies. A newer one takes the place of the older. */
export const paperFile = (name: string): FilePath => `${PAPERS_FOLDER}/${safeFileName(name, 'paper')}`;
