import { lookUp } from '@/core/feature/lookUp';
import { isolateRuns, isolateText } from '@/core/format/bidi';
import { cut } from '@/core/format/cut';
import { type BilingualName, pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { IconName } from '@/ui/icon/glyphs';

import type { RequestRow } from './requestSchemas';
import { rowTone } from './status';

const CATEGORY_ICONS = {
  display_stand: 'box',
  brochure_flyer: 'doc',
  detail_aid: 'doc',
  bag_packaging: 'box',
  product_artwork: 'brush',
  video_reel: 'image',
  calendar: 'cal',
  booth_event: 'users',
  shelf_material: 'grid',
  poster_banner: 'image',
  notebook_stationery: 'doc',
  merchandise: 'box',
  signage: 'mega',
  prescription_pad: 'receipt',
  business_card: 'person',
  sticker_label: 'receipt',
  social_post: 'phone',
  script: 'chat',
  other: 'plus',
} satisfies Record<string, IconName>;

export const categoryIcon = (code: unknown, isReadyPost = false): IconName =>
  isReadyPost ? 'send' : (lookUp(CATEGORY_ICONS, code) ?? 'image');

/** A name in the reader's language, with its words of the other script kept in order; empty without one. */
export const nameIn = ({ lang }: ViewContext, name: BilingualName | null | undefined): string =>
  isolateRuns(pick(name, lang), lang);

/** At most 60 long. */
export const clipped = (long: string): string => (long.length > 60 ? `${cut(long, 57)}…` : long);

/** The server counts characters, not the halves of an emoji. */
export const codePoints = (value: string): number => Array.from(value).length;

export function requestedByLine(ctx: ViewContext, person: BilingualName | null | undefined): string | null {
  const name = nameIn(ctx, person);
  return name ? ctx.t('design_portal.requested_by_name', { name }) : null;
}

function brandCategory(ctx: ViewContext, row: RequestRow): string | null {
  const [brand, category] = [nameIn(ctx, row.brand?.name), nameIn(ctx, row.category?.label)];
  if (row.is_ready_post) return brand ? ctx.t('design.ready_post_row_meta', { brand }) : null;
  return brand && category ? ctx.t('design.brand_category', { brand, category }) : brand || category || null;
}

/** How a request begins, in the list and on its page. */
export const requestHead = (ctx: ViewContext, row: RequestRow, viewerId: string | null) => ({
  icon: categoryIcon(row.category?.code, row.is_ready_post),
  tone: rowTone(row.status, row.needs_you),
  title: row.title ? isolateText(row.title) : nameIn(ctx, row.category?.label) || (row.request_no ?? ''),
  meta: brandCategory(ctx, row),
  requestedBy: row.requested_by?.id === viewerId ? null : requestedByLine(ctx, row.requested_by?.name),
});

export interface Fact {
  readonly label: string;
  readonly value: string;
}

/** A list of one, or of none when there is nothing to say. */
export const fact = (ctx: ViewContext, label: TextKey, value: string | null | undefined): Fact[] =>
  value ? [{ label: ctx.t(label), value }] : [];
