import { servers } from '@/core/net/servers';

export interface CardPage {
  /** What to load: the page, in a language. */
  readonly src: string;
  /** For the page's own relative addresses. */
  readonly base: string;
  readonly lang: 'ar' | 'en';
  readonly origin: string;
}

// by pattern: the phone's `URL` takes nearly any text, and does not resolve "%2e%2e"
const PAGE =
  /^(https?:\/\/[a-z0-9.:-]+)\/storage\/v1\/object\/public\/brand-assets\/training\/[\w.~!$&'()*+,;=:@%/-]+\.html(?:\?[^\s#]*)?$/;
/** Ways up, and empty parts that some servers drop. */
const LEAVES_FOLDER = /\.\.|%(?:2e|2f|5c)|[^:]\/\//i;
const PROJECT = /^https:\/\/[a-z0-9]{20}(\.[a-z0-9.-]+)$/;
const LOOPBACK = /^http:\/\/127\.0\.0\.1(?::\d+)?$/;

/** Lessons may come from any project of the backend's domain; a stand-in without https serves its own. */
function isOurs(origin: string, backend: string): boolean {
  if (!backend.startsWith('https://')) return origin === backend || LOOPBACK.test(origin);
  const domain = /^https:\/\/[^./:]+(\.[^/:]+)/.exec(backend)?.[1];
  return origin === backend || (domain !== undefined && PROJECT.exec(origin)?.[1] === domain);
}

/** The page of a card; null for any other address, which is then never loaded. */
export function cardPage(url: string | null, lang: string, backend: string = servers.backend): CardPage | null {
  const origin = PAGE.exec(url ?? '')?.[1];
  const [page = ''] = (url ?? '').split('?');
  if (!url || !origin || url.includes('..') || LEAVES_FOLDER.test(page) || !isOurs(origin, backend)) return null;
  const known = lang === 'ar' ? 'ar' : 'en';
  return { src: `${page}?lang=${known}`, base: page.slice(0, page.lastIndexOf('/') + 1), lang: known, origin };
}
