/*
 * Lists the customers of a month that can be stepped through and searched. The month picks what is
 * read, while the search works on the answer already on the phone. Typed text passes through a
 * delay, then through the ranking, and ends as rows for the list; a tap opens the customer in the
 * month on view.
 */
import { useCallback, useMemo, useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { isolate } from '@/core/format/bidi';
import { monthYear } from '@/core/format/figures';
import { shiftPeriod } from '@/core/format/periods';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { MonthStepper } from '@/ui/looks/glass/MonthStepper';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { EGO_PATH, egoCustomerPath } from '../../links';
import type { EgoCustomer } from '../data/answers';
import { useEgoCustomers } from '../data/reads';
import { dubaiMonth } from '../model/dubaiTime';
import { piecesOf, scaleOf } from '../model/formats';
import { rankedSearch } from '../model/search';
import { CustomerRow } from '../parts/CustomerRow';
import { CustomerSearch } from '../parts/CustomerSearch';
import { FeedPage } from '../parts/FeedPage';

/**
 * A row carries everything its cell needs, so drawItem does not depend on the list or the search.
 */
type Item = EgoCustomer & { readonly key: string; readonly rank: number; readonly scale: number };

/** The principal's customers in one month, the largest first. */
export function EgoCustomersScreen() {
  const ctx = useCtx(useNow());
  const nav = useNav(false, EGO_PATH);
  const current = dubaiMonth(ctx.now);
  // The current month is only the starting value; later renders leave the chosen month alone.
  const [month, setMonth] = useState(current);
  const read = useEgoCustomers(month);
  const [typed, setTyped] = useState('');
  // The field shows typed at once, while the list waits until the text has rested for 150 ms, so
  // that not every key press ranks all customers again.
  const search = useDebouncedValue(typed, 150);
  const { data } = read;
  const items = useMemo((): Item[] => {
    // The scale comes from all customers of the month, not from the matches, so a row keeps its
    // proportion while the search narrows the list.
    const scale = scaleOf(data ?? []);
    // Object.assign writes onto the rows that rankedSearch returns instead of copying them, so
    // these must not be the objects of the read's own data.
    return rankedSearch(data ?? [], search).map((row) => Object.assign(row, { scale, key: row.payerId }));
  }, [data, search]);
  const drawItem = useCallback(
    ({ item }: { item: Item }) => (
      <CustomerRow
        ctx={ctx}
        row={item}
        pieces={piecesOf(item)}
        plan={item}
        onOpen={(payerId) => nav.open(egoCustomerPath(payerId, month))}
      />
    ),
    [ctx, nav, month],
  );
  // Makes a handler for a number of months, -1 or 1. The one for the next month is given only
  // while month < current, so the stepper ends at the current month. That comparison needs months
  // written so that their text order is their order in time.
  const step = (months: number) => () => setMonth(shiftPeriod(month, months));
  const head = (
    <>
      <MonthStepper
        label={monthYear(ctx, month) ?? month}
        prevLabel={ctx.t('ego.previous_month')}
        nextLabel={ctx.t('ego.next_month')}
        onPrev={step(-1)}
        onNext={month < current ? step(1) : undefined}
      />
      <CustomerSearch ctx={ctx} value={typed} onChange={setTyped} />
    </>
  );
  // The text for an empty list: with a search it repeats the trimmed words, and with nothing but
  // spaces it says that the month had no sales.
  const nothing = search.trim() ? ctx.t('ego.no_match', { q: isolate(search.trim()) }) : ctx.t('ego.no_sales');
  return (
    <FeedPage ctx={ctx} nav={nav} title={ctx.t('ego.customers_title')} read={read} icon="wifioff" head={head}>
      {() => (
        <LongList
          data={items}
          renderItem={drawItem}
          ListEmptyComponent={
            <Text variant="body" style={{ padding: 24, color: tokens.textColors.secondary, textAlign: 'center' }}>
              {nothing}
            </Text>
          }
          refreshControl={<PullToRefresh />}
        />
      )}
    </FeedPage>
  );
}
