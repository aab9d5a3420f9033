import { isGroup, type RouteManifestEntry } from './routeEntry';
import { ROUTE_MANIFEST } from './routeManifest';

export type RouteManifest = readonly RouteManifestEntry[];

const SCHEME = /^[a-z][a-z\d+.-]*:\/\//i;

const segmentsOf = (path: string): string[] => path.split('/').filter(Boolean);
const isRest = (segment: string) => /^\[\.{3}.+\]$/.test(segment);
const isParameter = (segment: string) => /^\[.+\]$/.test(segment);

/** The path of a link: `tarvo://requests/7?from=push` is `/requests/7`. */
export function normalizeUrl(url: string): string {
  const path = url
    .trim()
    .replace(SCHEME, '/')
    .replace(/[?#].*/s, '');
  return `/${segmentsOf(path).join('/')}`;
}

function fits(pattern: readonly string[], path: readonly string[]): boolean {
  const rest = pattern.findIndex(isRest);
  if (rest === -1 ? path.length !== pattern.length : path.length <= rest) return false;
  const before = rest === -1 ? pattern : pattern.slice(0, rest);
  return before.every((segment, at) => isParameter(segment) || segment === path[at]);
}

export const patternMatches = (pattern: string, path: string): boolean => fits(segmentsOf(pattern), segmentsOf(path));

function weight(segment: string): number {
  if (isRest(segment)) return 0;
  return isParameter(segment) ? 1 : 2;
}

/** A longer pattern comes before a shorter one, and a word before a parameter. */
const rankOf = (pattern: readonly string[]) => pattern.reduce((rank, segment) => rank * 3 + weight(segment), 1);

interface Candidate {
  readonly entry: RouteManifestEntry;
  readonly pattern: readonly string[];
  readonly rank: number;
}

const candidates = new WeakMap<RouteManifest, readonly Candidate[]>();

/** The best first, so that the first one that fits is the answer. Sorted once: a page of links asks many times. */
function candidatesOf(manifest: RouteManifest): readonly Candidate[] {
  let sorted = candidates.get(manifest);
  if (!sorted) {
    sorted = manifest
      .filter(({ alias }) => !alias)
      .map((entry) => {
        const pattern = segmentsOf(entry.url);
        return { entry, pattern, rank: rankOf(pattern) };
      })
      .toSorted((a, b) => b.rank - a.rank);
    candidates.set(manifest, sorted);
  }
  return sorted;
}

/** The screen at a path without groups. */
export function matchRoute(path: string, manifest: RouteManifest = ROUTE_MANIFEST): RouteManifestEntry | null {
  const segments = segmentsOf(path);
  return candidatesOf(manifest).find(({ pattern }) => fits(pattern, segments))?.entry ?? null;
}

export const isSameScreen = (a: RouteManifestEntry, b: RouteManifestEntry): boolean =>
  a.url === b.url && a.groups[0] === b.groups[0];

/** The screen that a link opens, in the tab that a group in it names. Null when the app has none. */
export function resolveUrl(url: string, manifest: RouteManifest = ROUTE_MANIFEST): RouteManifestEntry | null {
  const segments = segmentsOf(normalizeUrl(url));
  const match = matchRoute(segments.filter((segment) => !isGroup(segment)).join('/'), manifest);
  if (!match) return null;
  const wanted = segments.filter(
    (segment) => isGroup(segment) && manifest.some(({ groups }) => groups.includes(segment)),
  );
  const isWanted = ({ groups }: RouteManifestEntry) => wanted.every((group) => groups.includes(group));
  if (isWanted(match)) return match;
  return manifest.find((entry) => entry.alias && isSameScreen(entry, match) && isWanted(entry)) ?? null;
}
