import { oneOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { type FoundersCopy, joinCopy, text } from '../copy/copy';
import { whenCopy } from '../copy/figures';
import { type FoundersPeriod, parsePeriod } from '../copy/period';
import { useLive } from '../data/get';
import { foundersKeys } from '../data/keys';
import { idOf, iso, listIn, type Named, named, nameIn } from '../data/readers';
import type { FileFormat } from '../kit/FileTile';

/** A file that the server has made for a founder: all of them see it. */
export interface FoundersFile {
  /** Also that of the job that made it. */
  readonly id: string;
  readonly key: string | null;
  readonly name: string;
  readonly format: FileFormat;
  readonly lang: 'ar' | 'en' | null;
  readonly made_by: Named | null;
  readonly made_at: string | null;
  readonly period: FoundersPeriod | null;
  readonly expires_at: string | null;
  readonly status: string | null;
  readonly downloadable: boolean;
  readonly sha256: string | null;
  readonly size: number | null;
  readonly mime: string | null;
  readonly download_url: string | null;
  readonly download_expires_at: string | null;
}

const FORMATS = ['xlsx', 'pdf', 'pptx'] as const;
const ENDING = /\.([a-z\d]+)$/i;

function formatOf(format: string | null, name: string | null): FileFormat {
  const word = format ?? ENDING.exec(name ?? '')?.[1];
  return oneOf(word?.toLowerCase(), FORMATS) ?? 'other';
}

/** A plain name, or a pair of names. */
const makerOf = (value: unknown): Named | null =>
  typeof value === 'string' ? { name: value, name_ar: null } : named(value);

function parseFile(value: unknown): FoundersFile | null {
  const file = recordOrNull(value);
  const id = idOf(file?.['id']);
  if (!file || !id) return null;
  const download = recordOrNull(file['download']);
  const [name, status, url] = [trimmedOf(file['name']), trimmedOf(file['status']), trimmedOf(download?.['url'])];
  const size = file['size'];
  return {
    id,
    key: trimmedOf(file['key']),
    name: name ?? id,
    format: formatOf(trimmedOf(file['format']), name),
    lang: oneOf(file['lang'], ['ar', 'en']),
    made_by: makerOf(file['made_by']),
    made_at: iso(file['made_at']),
    period: parsePeriod(file['period']),
    expires_at: iso(file['expires_at']),
    status,
    downloadable: file['downloadable'] === true || status === 'ready' || url !== null,
    sha256: trimmedOf(file['sha256']),
    size: Number.isFinite(size) ? (size as number) : null,
    mime: trimmedOf(file['mime']),
    download_url: url,
    download_expires_at: iso(download?.['expires_at']),
  };
}

export function parseFiles(body: unknown): FoundersFile[] | null {
  const files = listIn(body, 'files', 'items');
  return files && recordsOf(files, parseFile);
}

/** The files that were made, the newest first. */
export const useFoundersFiles = () => useLive(foundersKeys.files, '/founders/files', { parse: parseFiles });

/** Who made a file, and when; null when nobody knows. */
export const fileMeta = (
  { made_by: maker, made_at: at }: FoundersFile,
  lang: string,
  now: number,
): FoundersCopy | null => joinCopy([maker?.name ? text(nameIn(maker, lang)) : null, whenCopy(at, lang, now)]);
