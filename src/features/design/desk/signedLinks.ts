import { isRecord } from '@/core/feature/parse';

/** The server's links last five minutes. */
const LINK_TTL_MS = 240_000;

export type FileLink =
  /** `until`: the moment from which it is too old. */
  | { readonly kind: 'open'; readonly url: string; readonly external: boolean; readonly until: number }
  | { readonly kind: 'refetch' }
  | null;

const REFETCH: FileLink = { kind: 'refetch' };
const SIGNED: ReadonlySet<string> = new Set(['url', 'download_url', 'voice_url']);

/** What may lie on the phone. An answer without links stays the same object, which lets it count as fresh. */
export function stripSignedLinks(body: unknown): unknown {
  if (Array.isArray(body)) {
    const items = body.map((each) => stripSignedLinks(each));
    return items.every((each, at) => each === body[at]) ? body : items;
  }
  if (!isRecord(body)) return body;
  // `links` are addresses that somebody typed
  const members = Object.entries(body).map(
    ([name, value]) => [name, SIGNED.has(name) ? null : name === 'links' ? value : stripSignedLinks(value)] as const,
  );
  return members.every(([name, value]) => value === body[name]) ? body : Object.fromEntries(members);
}

/** How long the links of a read last; null for a stored answer, which has none. */
export const linksUntil = ({ fetched, receivedAt }: { fetched: boolean; receivedAt: string | null }): number | null =>
  fetched && receivedAt ? Date.parse(receivedAt) + LINK_TTL_MS : null;

export const isDriveLink = (url: string | null): boolean =>
  /^https:\/\/(drive|docs)\.google\.com(\/|$)/i.test(url ?? '');
export const externalLink = (url: string): FileLink => ({ kind: 'open', url, external: true, until: Infinity });

export function fileLink(url: string | null, until: number | null): FileLink {
  if (until === null) return REFETCH;
  if (!url) return null;
  return isDriveLink(url) ? externalLink(url) : { kind: 'open', url, external: false, until };
}

/** Give it the real time of the tap: a screen's clock is too coarse. */
export const linkAt = (link: FileLink, now: number): FileLink =>
  link?.kind === 'open' && !(now < link.until) ? REFETCH : link;
