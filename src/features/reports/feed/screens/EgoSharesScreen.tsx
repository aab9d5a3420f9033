/*
 * Shows shares of sales for a chosen period, with a search over customers. The preset becomes a
 * from and a to, which select the data to read; sharesItems then turns that answer and the delayed
 * search text into the flat items that SharesCell draws. Changing the search therefore reads
 * nothing new, while changing the preset can.
 */
import { useCallback, useMemo, useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { egoCustomerPath } from '../../links';
import { useEgoStats } from '../data/reads';
import { type Preset, presetRange, PRESETS } from '../model/dubaiTime';
import { type SharesItem, sharesItems } from '../model/shares';
import { CustomerSearch } from '../parts/CustomerSearch';
import { FeedPage } from '../parts/FeedPage';
import { SharesCell } from '../parts/SharesCell';

/**
 * Has to hold every preset, because the chips look up their label here by key.
 */
const LABELS = { month: 'ego.period_month', 'last-month': 'ego.period_last_month', ytd: 'ego.period_ytd' } as const;

/** Who sells how much of the principal's pieces, against the plan. */
export function EgoSharesScreen() {
  const ctx = useCtx(useNow());
  const nav = useNav(false, '/services');
  const [preset, setPreset] = useState<Preset>('month');
  // Worked out again on each render from ctx.now, so a period that reaches to the present moves
  // along with the clock of the context.
  const { from, to } = presetRange(preset, ctx.now);
  const read = useEgoStats(from, to);
  const [typed, setTyped] = useState('');
  const search = useDebouncedValue(typed, 150);
  const { data } = read;
  // The context is among the dependencies because the items contain finished texts. Until there is
  // data the list is empty.
  const items = useMemo(() => (data ? sharesItems(ctx, data, search) : []), [ctx, data, search]);
  // The path is built without a month, and the customer's page takes the current month for an
  // address that has none.
  const drawItem = useCallback(
    ({ item }: { item: SharesItem }) => (
      <SharesCell ctx={ctx} item={item} onOpen={(payerId) => nav.open(egoCustomerPath(payerId))} />
    ),
    [ctx, nav],
  );
  // The chips are drawn from PRESETS, in its order, and exactly the one equal to preset is marked
  // as selected.
  const head = (
    <>
      <Text variant="meta" style={{ color: tokens.textColors.secondary }}>
        {ctx.t('ego.shares_sub')}
      </Text>
      <FlatChipRow
        chips={PRESETS.map((key) => ({ key, label: ctx.t(LABELS[key]), selected: key === preset }))}
        onSelect={setPreset}
      />
      <CustomerSearch ctx={ctx} value={typed} onChange={setTyped} />
    </>
  );
  return (
    <FeedPage ctx={ctx} nav={nav} title={ctx.t('ego.shares_title')} read={read} icon="wifioff" head={head}>
      {() => <LongList data={items} renderItem={drawItem} refreshControl={<PullToRefresh />} />}
    </FeedPage>
  );
}
