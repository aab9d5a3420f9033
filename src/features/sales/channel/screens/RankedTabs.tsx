/*
 * Builds the ranked lists of products and of regions along one path: a read of the tab's address,
 * rows from a view model, and a shared helper that sets the title above them or gives the empty
 * state. A press on a row goes to the caller's `onPeek`. Products alone are given an expected
 * pace, and with it a legend for the mark on their bars.
 */
import { items } from '@/ui/read/cells/items';
import { Rule } from '@/ui/read/cells/Rule';

import { BiList } from '../../bi/BiList';
import { type BiRow, cardRow, emptyRows, sectionRows, shareRows, titleRow } from '../../bi/biRows';
import type { ShareRow } from '../../bi/shareRow';
import { vendaroBiPaths } from '../../biPaths';
import { VENDARO_TAB_SCHEMAS } from '../../channelTabs';
import { periodName } from '../../periodLabels';
import { useSalesData } from '../../useSalesRead';
import { paceOf } from '../model/paceOf';
import { vendaroProductRowsVM, vendaroRegionRowsVM } from '../model/rankedRows';
import type { TabProps } from './tabProps';

/**
 * Without rows the empty state replaces the title too, and `reason` may be null. With rows present
 * the reason is ignored.
 */
function listRows(
  { base, onPeek }: TabProps,
  tab: 'products' | 'regions',
  rows: readonly ShareRow[],
  reason: string | null,
): BiRow[] {
  const { ctx, s } = base;
  if (rows.length === 0) return emptyRows(base, tab, reason);
  return [titleRow(tab, ctx.t(`sales.${tab}`), periodName(ctx, s.period)), ...shareRows(tab, rows, onPeek)];
}

export function ProductsTab(props: TabProps) {
  const { ctx, s, store, figures } = props.base;
  const read = useSalesData(vendaroBiPaths.tab('products', s), VENDARO_TAB_SCHEMAS.products, { choice: store });
  const rows = sectionRows(ctx, 'products', read, 'list', (body, own) => {
    const ranked = vendaroProductRowsVM(own, body.rows, {
      money: figures.money,
      period: s.period,
      drill: true,
      expected: paceOf(own, s.period, body.range),
    });
    // One bar with a numeric mark is enough to bring the legend. The test is on the type because a
    // mark of 0 is still a mark and would fail a plain truth test. An empty list has no such bar,
    // so no legend hangs below the empty state.
    const legend =
      ranked.some(({ bar }) => typeof bar?.mark === 'number') &&
      cardRow('mark', () => <Rule text={ctx.t('sales.bi_black_mark')} mark="pace" />);
    return items<BiRow>(listRows(props, 'products', ranked, body.empty_reason), legend);
  });
  return <BiList base={props.base} rows={rows} reads={[read]} header={props.header} />;
}

export function RegionsTab(props: TabProps) {
  const { ctx, s, store, figures } = props.base;
  const read = useSalesData(vendaroBiPaths.tab('regions', s), VENDARO_TAB_SCHEMAS.regions, { choice: store });
  const rows = sectionRows(ctx, 'regions', read, 'list', (body, own) =>
    listRows(
      props,
      'regions',
      vendaroRegionRowsVM(own, body.rows, { money: figures.money, period: s.period, drill: true }),
      body.empty_reason,
    ),
  );
  return <BiList base={props.base} rows={rows} reads={[read]} header={props.header} />;
}
