/*
 * Chooses the face of the channel's home for the viewer's layout and gathers its title, filter
 * controls and items. Each face starts from the same bare page, and those with filters add the
 * button and the chips to it. The branches are tried in order: team lead, then channel manager or
 * owner, then a viewer without a linked account, then the representative. A viewer who fits none
 * gets the bare page without items.
 */
import type { ViewContext } from '@/core/format/viewContext';
import { items } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';
import { lostWords } from '@/ui/status/lostWords';

import type { SalesServed } from '../../capabilities';
import { metaItem, notLinkedItems, periodChips } from '../../itemBuilders';
import { activeFilterCount, QUARTER_CHIP, type VendaroSession } from '../../session/vendaroSession';
import type { FilterOptions, Summary } from '../../summary';
import { EMPTY_TEAM, teamItems } from '../../teamItems';
import type { SummaryLayout } from '../../viewer';
import { cmItems } from './cmItems';
import { activeChips, filterButton, filterSummary } from './filterSheetVM';
import { type HomeLinks, repItems } from './repItems';

interface Input {
  readonly summary: Summary;
  readonly session: VendaroSession;
  readonly layout: SummaryLayout;
  readonly links: HomeLinks;
  readonly served: SalesServed;
  readonly current: string;
  readonly brandName: string | null;
  /** The names of the chosen province, channel, representative and depot. */
  readonly options?: FilterOptions | null;
}

/** The channel's plain home, in the face that fits the viewer. */
export function vendaroVM(ctx: ViewContext, input: Input) {
  const { summary, session, layout, links, served, current, brandName } = input;
  const { me, vendaro, team } = summary;
  // The period named by the answer wins over the one asked for, so that the labels match the
  // figures on the page.
  const period = summary.period ?? session.period ?? current;
  // The session says what was asked and the summary what was answered. Both must say quarter, or a
  // month's figures would be labelled as a quarter.
  const quarter = {
    served: summary.period_modes.includes('quarter'),
    on: session.span === 'quarter' && summary.span?.mode === 'quarter',
  };
  const face = { expected: summary.expected_pct, current, period, links, quarter };
  const bare = {
    layout,
    title: ctx.t('services.vendaro'),
    chip: null,
    toggle: false,
    filterButton: null,
    activeChips: [],
    items: [],
  };
  // The count and the chips get the same flag, so the button never counts a dimension that has no
  // chip to remove it.
  const filtered = (withDimensions: boolean) => ({
    ...bare,
    filterButton: filterButton(ctx, activeFilterCount(session, withDimensions)),
    activeChips: activeChips(ctx, session, { brandName, withDimensions, options: input.options }),
  });
  // A missing team becomes the empty one, so a team lead still gets this face and its filters.
  if (layout === 'team_lead') {
    return { ...filtered(false), chip: ctx.t('sales.my_teams_sales'), items: teamItems(ctx, team ?? EMPTY_TEAM, face) };
  }
  // Without the vendaro part of the answer these two layouts fall through to the checks below.
  if (vendaro && (layout === 'cm' || layout === 'owner')) {
    const controls = filtered(served['sales.vendaro.filters']);
    const line = filterSummary(ctx, {
      brand: brandName,
      period,
      dataThrough: summary.data_through,
      quarter: quarter.on,
    });
    // Zero orders are put down to the filters only when at least one is active; otherwise the
    // zeros are shown as they are.
    const noResults = controls.filterButton.count > 0 && vendaro.orders === 0;
    const body = cmItems(ctx, vendaro, { mode: session.mode, links, noResults, quarter: quarter.on });
    return { ...controls, toggle: true, items: items(metaItem('summary', line), body) };
  }
  const chip = ctx.t('sales.my_sales');
  // This stands before the layout check, so an unlinked viewer learns the reason instead of seeing
  // an empty page. Only an explicit false counts; a missing me goes on to the bare page.
  if (me?.linked === false) return { ...bare, chip, items: notLinkedItems(ctx) };
  if (layout !== 'rep' || !me) return bare;
  return { ...filtered(false), chip, items: repItems(ctx, me, { ...face, v2: served['targets.v2'] }) };
}

/** The chips stay, so that a period which could not be read can be left again. */
export const quarterUnavailableItems = (
  ctx: ViewContext,
  current: string,
  selected = QUARTER_CHIP,
  { withQuarter = true, isOnline = false } = {},
): ReadItem[] => {
  // The wording depends on the connection and is that for being offline unless the caller passes
  // isOnline.
  const { icon, title, body } = lostWords(isOnline);
  const action = { label: ctx.t('today.try_again'), id: 'retry' };
  return [
    periodChips(ctx, current, selected, withQuarter),
    { type: 'centre', key: 'quarter_error', icon, title: ctx.t(title), body: ctx.t(body), action },
  ];
};
