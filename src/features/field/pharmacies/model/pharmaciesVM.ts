import { counted, iso, num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { items } from '@/ui/read/cells/items';

import type { PharmacyListFilters } from '../data/filters';
import { type PharmacyListBody, rowKey } from '../data/pharmacyRecords';
import { type CountTile, countTiles, type TagTab, tagTabs } from './filterBar';
import { localNarrow, type OptionInput } from './filterChoices';
import { localCounts, matches, matchesStatus, matchesTag, sortRows } from './narrowing';
import type { PharmacyItem, PharmacyTarget } from './pharmacyItem';
import { cachedRow, pharmacyRow, pharmacyRows, taggedMode, taggedRow } from './pharmacyRows';

export interface PharmaciesInput {
  readonly body: PharmacyListBody;
  readonly filters: PharmacyListFilters;
  /** The tagged view is served. */
  readonly tags: boolean;
  /** The rows answer these filters. Others are narrowed on the phone, as far as they go. */
  readonly current: boolean;
  readonly query: string;
  readonly self: string | null;
  readonly target: PharmacyTarget;
  readonly options: OptionInput;
}

interface PharmaciesView {
  readonly tiles: readonly CountTile[];
  readonly tabs: readonly TagTab[];
  readonly items: readonly PharmacyItem[];
}

export const unlinkedItem = (ctx: ViewContext): PharmacyItem => ({
  type: 'centre',
  key: 'unlinked',
  icon: 'alert',
  title: ctx.t('field.no_vendaro_link_yet'),
  body: ctx.t('field.when_hr_links_vendaro'),
});
export const metaItem = (key: string, text: string | null): PharmacyItem | null =>
  text ? { type: 'meta', key, text } : null;

export function pharmaciesVM(ctx: ViewContext, input: PharmaciesInput): PharmaciesView {
  const { body, filters, current, self, target, options } = input;
  const { manager } = options;
  const { status, tag, area, brand, rep, team } = filters;
  if (!body.linked) return { tiles: [], tabs: [], items: [unlinkedItem(ctx)] };
  const tags = body.summary?.tags ?? null;
  // the counts are of the whole list
  const tabs = input.tags ? tagTabs(ctx, current ? tags : tags && {}, tag, manager) : [];
  const isTagged = tabs.length > 0;
  const server = body.server && current;
  const query = input.query.trim();
  const isNarrowed = status !== 'all' || (isTagged && tag !== 'all') || Boolean(area ?? brand ?? rep ?? team ?? query);
  if (body.rows.length === 0 && !isNarrowed) {
    const [title, text] = [ctx.t('field.no_pharmacies_yet'), ctx.t('field.a_pharmacy_shows_up_here_after')];
    return { tiles: [], tabs: [], items: [{ type: 'centre', key: 'empty', icon: 'chart', title, body: text }] };
  }

  const base = server ? body.rows : sortRows(localNarrow(ctx, body.rows, filters, options), filters.sort, ctx.lang);
  const found = base.filter((row) => matches(row, query));
  const counts = server && body.summary && !query ? body.summary.counts : localCounts(found);
  const rows = found.filter((row) => (server || matchesStatus(row, status)) && (!isTagged || matchesTag(row, tag)));

  const mode = { team: manager, self };
  const [tagged, plain] = [taggedMode(mode), `row:${manager ? 1 : 0}`];
  const views = rows.map((row) => {
    const vm =
      isTagged && row.tag
        ? cachedRow(ctx, row, target, tagged, () => taggedRow(ctx, row, target, mode))
        : cachedRow(ctx, row, target, plain, () => pharmacyRow(ctx, row, target, manager));
    return [rowKey(row), vm] as const;
  });
  const none = query
    ? metaItem('nomatch', ctx.t('field.no_pharmacy_matches', { query: iso(ctx, query) }))
    : metaItem('none', counted(ctx, 'field.pharmacies_n', 0));
  const total = current ? num(ctx, Number(tags?.['all'])) : null;
  return {
    tiles: isTagged ? [] : countTiles(ctx, counts, status),
    tabs,
    items: items<PharmacyItem>(
      rows.length === 0 && none,
      pharmacyRows('ph', views),
      !server &&
        body.next_cursor !== null &&
        metaItem('more', counted(ctx, 'field.showing_first_count', body.rows.length)),
      server && query !== '' && body.next_cursor !== null && metaItem('loaded_only', ctx.t('field.search_loaded_only')),
      isTagged && manager && total !== null && metaItem('team_note', ctx.t('field.team_numbers_note', { n: total })),
      rows.length > 0 && { type: 'rule', key: 'share', text: ctx.t('field.our_share_our_brands_part_of') },
    ),
  };
}
