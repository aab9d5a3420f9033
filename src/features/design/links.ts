/*
 * Holds the addresses, capability names and mutation names of the design area, and decides where
 * its notifications lead. Screens build their targets with the path functions instead of writing
 * them out, so a route can change in one place. A notification kind is used twice:
 * `designPushLinks` gives its destination and `capabilityOfKind` the capability that page needs,
 * so the two have to agree.
 */
import type { BilingualName } from '@/core/format/names';
import { linkToRef, type PushLink, type PushLinks } from '@/core/nav/links';
import { pathOf, withQuery } from '@/core/net/paths';

export const DESIGN_CAPABILITY = 'design.requests';
export const STUDIO_CAPABILITY = 'design.studio';
export const REQUEST_MUTATION = 'design_request.create';
export const COMMENT_MUTATION = 'design_comment.create';

/**
 * The order is the order of the chips on the home screen. The same list decides which `kind`
 * values the home route accepts, and HomeKind is derived from it.
 */
export const HOME_KINDS = ['all', 'designs', 'campaigns', 'boosts', 'ready'] as const;
export type HomeKind = (typeof HOME_KINDS)[number];
export const NEW_REQUEST_TABS = ['design', 'posts', 'boost', 'ready'] as const;
export type NewRequestTab = (typeof NEW_REQUEST_TABS)[number];

export const DESIGN_PATH = '/design';
export const homeKindPath = (kind: HomeKind) => withQuery(DESIGN_PATH, { kind });
export const requestPath = (id: string) => pathOf('/design/request', id);
export const requestPathVoiceFailed = (id: string) => withQuery(requestPath(id), { voice: 'failed' });
export const threadPath = (id: string) => pathOf('/design/thread', id);
export const editPath = (id: string) => pathOf('/design/edit', id);

export const NEW_REQUEST_PATH = '/design/new';
/**
 * The tab is already a query here, so campaignPath adds its brand and month to an address that has
 * a `?`.
 */
const POSTS_TAB_PATH = `${NEW_REQUEST_PATH}?tab=posts`;
export const READY_TAB_PATH = `${NEW_REQUEST_PATH}?tab=ready`;
/** The form of a queued request that came back. */
export const retryRequestPath = (rowId: string) => withQuery(NEW_REQUEST_PATH, { retry: rowId });
export const newFromPath = (id: string) => withQuery(NEW_REQUEST_PATH, { from: id });
export const campaignPath = (brand: string, month: string) => withQuery(POSTS_TAB_PATH, { brand, month });

export const STUDIO_PATH = '/design/studio';
export const studioRequestPath = (id: string) => pathOf('/design/studio/request', id);
export const studioDayPath = (day: string) => withQuery(STUDIO_PATH, { day });
/**
 * The name travels in the address: its fields are spread into the query beside `brand`, so the
 * page has a name to show without a read.
 */
export const studioBrandPath = (brand: string, name: BilingualName) => withQuery(STUDIO_PATH, { brand, ...name });
/** A designer files in somebody's name, with that person's own forms. */
export const STUDIO_POST_PATH = '/design/studio/new';
export const studioActingPath = (card: string, name: BilingualName) => withQuery(STUDIO_POST_PATH, { card, ...name });
/** The studio's own form, which also files print jobs. */
export const STUDIO_FORM_PATH = '/design/studio/post';

const toPosts: PushLink = () => POSTS_TAB_PATH;
/** For who has asked for a design. */
const toRequest = linkToRef('design_request', '/design/request', DESIGN_PATH);
/** For who draws it. */
const toStudio = linkToRef('design_request', '/design/studio/request', STUDIO_PATH);

/**
 * Requests lead to two different pages, by role: news for the person who asked goes to the
 * request, while new requests and asked-for revisions go to the studio. Campaign and posts
 * reminders ignore the link's content and open the posts tab.
 */
export const designPushLinks: PushLinks = {
  'design.campaign_due': toPosts,
  'design.posts_due': toPosts,
  'campaign:*': toPosts,
  'boost:*': () => homeKindPath('boosts'),
  'design.accepted': toRequest,
  'design.delivered': toRequest,
  'design.revision_delivered': toRequest,
  'design.replied': toRequest,
  'design.done': toRequest,
  'design.opened_for': toRequest,
  'design.print.delivered': toRequest,
  'design.request.new': toStudio,
  'design.revision.requested': toStudio,
};

/**
 * These are the kinds that `designPushLinks` sends to the studio. A kind moved to `toStudio` there
 * must be added here too, or it would be checked against the wrong capability.
 */
const STUDIO_PUSH_KINDS: ReadonlySet<string> = new Set(['design.request.new', 'design.revision.requested']);

/** What the page behind a notification needs; null for other areas' kinds. */
export function capabilityOfKind(kind: string): string | null {
  // Only the prefix counts, so 'boost:1' gives null although it has a link above. A 'design.' kind
  // that is not listed anywhere still gets DESIGN_CAPABILITY.
  if (!kind.startsWith('design.')) return null;
  return STUDIO_PUSH_KINDS.has(kind) ? STUDIO_CAPABILITY : DESIGN_CAPABILITY;
}
