/*
 * Builds the paths of the social screens and the API path for reading a page of posts. Ids and
 * queries go through the shared path helpers; the list of statuses is the one part joined by hand.
 */
import { pathOf, withQuery } from '@/core/net/paths';

export const SOCIAL_CAPABILITY = 'social.studio';

export const SOCIAL_TABS = ['posts', 'calendar', 'collections', 'brands'] as const;
/**
 * Derived from the array, so a tab added there widens the type as well.
 */
export type SocialTab = (typeof SOCIAL_TABS)[number];

export const SOCIAL_PATH = '/social';
/**
 * Null means there is no entry to offer.
 */
export const socialEntryPath = (served: boolean): string | null => (served ? SOCIAL_PATH : null);
export const socialTabPath = (tab: SocialTab): string => withQuery(SOCIAL_PATH, { tab });
export const socialPostPath = (id: string): string => pathOf('/social/post', id);
export const composePath = (start: { date?: string; brand?: string | null } = {}): string =>
  withQuery('/social/new', start);
export const socialCollectionPath = (id: string): string => pathOf('/social/collections', id);
export const newCollectionPath = (brand?: string | null): string => withQuery('/social/collections/new', { brand });
export const editCollectionPath = (id: string): string => pathOf('/social/collections', id, 'edit');

export interface PostsQuery {
  readonly statuses?: readonly string[];
  readonly brandId?: string | null;
  readonly platform?: string | null;
  /** Instants: `from` is included, `to` is not. */
  readonly from?: string | null;
  readonly to?: string | null;
  readonly q?: string;
  readonly cursor?: string | null;
  readonly limit?: number;
}

/** The app API's path of one page of posts. The commas between the statuses stay as they are. */
export function postsRead({ statuses = [], brandId, platform, from, to, q, cursor, limit = 50 }: PostsQuery): string {
  // Empty values are filtered out below, so a search of nothing but spaces trims to an empty
  // string and sends no `q`.
  const given = { brand_id: brandId, platform, from, to, q: q?.trim(), cursor };
  // `limit` is added after the filter and is therefore sent every time. The empty path leaves a
  // string that starts with "?", which `slice(1)` cuts off.
  const rest = withQuery('', { ...Object.fromEntries(Object.entries(given).filter(([, value]) => value)), limit });
  // Each status is encoded before joining, so the separating commas stay bare: scheduled and
  // failed give `status=scheduled,failed&`.
  const status = statuses.length > 0 ? `status=${statuses.map(encodeURIComponent).join(',')}&` : '';
  return `/social/posts?${status}${rest.slice(1)}`;
}
