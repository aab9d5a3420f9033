import { pathOf, withQuery } from '@/core/net/paths';

/** One picture to try. Only the app API's own photos carry headers: the token goes nowhere else. */
export interface PhotoSource {
  /** Never holds a "|", which joins addresses where lists are compared. */
  readonly uri: string;
  readonly headers?: Readonly<Record<string, string>>;
}

/** Whose photo it is. */
export interface PersonPhotoRef {
  readonly id: string;
  /** The photo's version; null for no photo. Older records do not say, and have addresses elsewhere. */
  readonly photo_v?: number | null;
}

interface Candidates {
  /** A file on the phone, such as the photo that was just taken. */
  readonly local?: string | null;
  readonly id: string | null;
  readonly v: number | null | undefined;
  /** Addresses that older records carry. */
  readonly legacy: readonly string[];
  readonly base: string;
  readonly headers: Readonly<Record<string, string>>;
}

export const personPhoto = (id: string | null | undefined, version?: number | null): PersonPhotoRef | null =>
  id ? { id, photo_v: version } : null;

export const personPhotoPath = (id: string | null, version: number | null | undefined): string | null =>
  id && Number.isInteger(version) ? withQuery(pathOf('/people', id, 'photo'), { v: version }) : null;

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text; // somebody else's address
  }
}

/** Person and version: a new token or another server does not load the photo again. Null for other addresses. */
export function photoCacheKey(address: string): string | null {
  const [, id, version] = /\/people\/([^/?#]+)\/photo\?v=(\d+)$/.exec(address) ?? [];
  return id ? `${decoded(id)}:${version}` : null;
}

/** What may show a person, the best first. */
export function photoSources({ local, id, v, legacy, base, headers }: Candidates): readonly PhotoSource[] {
  const first = local ? [{ uri: local }] : [];
  if (v === undefined) return [...first, ...legacy.map((uri) => ({ uri }))];
  const path = personPhotoPath(id, v);
  return path ? [...first, { uri: base + path, headers }] : first;
}
