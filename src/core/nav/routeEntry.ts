import { anyTabForGroup, type TabKey } from './tabs';

/** One screen of the app: a file of the route tree, or its copy in a further tab. */
export interface RouteManifestEntry {
  /** The file's path in the route tree, with groups: `(app)/(today)/index`. */
  readonly name: string;
  /** `/requests/[id]`: a parameter stands in brackets, and `[...rest]` takes all that follows. */
  readonly url: string;
  /** Outermost first. */
  readonly groups: readonly string[];
  readonly tab: TabKey | null;
  /** A further copy of a screen that several tabs share. */
  readonly alias: boolean;
  /** Sends some people away: a notification leads there only for those whom it lets in. */
  readonly guarded: boolean;
  /** The dock shows over a "visible" route and leaves any other one the whole height. */
  readonly dockMode: string;
}

/** What the path of a route does not tell. */
type RouteFacts = Partial<Pick<RouteManifestEntry, 'alias' | 'guarded' | 'dockMode'>>;

export const isGroup = (segment: string): boolean => /^\(.+\)$/.test(segment);

export function routeEntry(name: string, facts: RouteFacts = {}): RouteManifestEntry {
  const segments = name.split('/');
  const groups = segments.filter(isGroup);
  const url = `/${segments.filter((segment) => !isGroup(segment)).join('/')}`.replace(/\/index$/, '') || '/';
  const tab = groups.map(anyTabForGroup).find(Boolean)?.key ?? null;
  return { name, url, groups, tab, alias: false, guarded: false, dockMode: tab ? 'visible' : 'none', ...facts };
}
