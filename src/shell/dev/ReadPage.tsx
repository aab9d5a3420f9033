import { useLocalSearchParams } from 'expo-router';
import { useMemo, useState } from 'react';

import { createPathSource } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { usePathRead } from '@/core/feature/usePathRead';
import { monthKey } from '@/core/format/calendarKeys';
import { currentPeriod, shiftPeriod } from '@/core/format/periods';
import type { ItemHandlers, ReadItem } from '@/ui/read/cells/readItem';
import { Chips } from '@/ui/read/Chips';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { IconButton } from '@/ui/read/IconButton';
import { Loading } from '@/ui/read/Loading';
import { ReadBody } from '@/ui/read/ReadBody';

import { DockedPage } from './DockedPage';
import { managerItems } from './kit/managerItems';
import { useSay } from './kit/useSay';
import { monthSalesVM, parseMonthSales } from './read/monthSales';

const source = createPathSource(realReadPorts, { parse: (body) => body, served: () => true, serves: () => true });
const nothing = () => undefined;

/**
 * A whole read screen on one read, in every state that it can be in. Sign in first, then open `/dev/read`. With
 * `?rows=2000` it shows that many items of all kinds instead, and with `&page=30` it gets them a page at a time.
 */
export function ReadPage() {
  const { rows = 0, page = rows, month } = useLocalSearchParams<{ rows?: string; page?: string; month?: string }>();
  return (
    <DockedPage>
      <MonthScreen rows={Number(rows)} page={Number(page)} first={month} />
    </DockedPage>
  );
}

function MonthScreen({ rows, page, first }: { rows: number; page: number; first: string | undefined }) {
  const say = useSay();
  const ctx = useCtx(useNow());
  const nav = useNav();
  const newest = currentPeriod(ctx.now);
  const [month, setMonth] = useState(first ?? newest);
  const [count, setCount] = useState(page);
  const read = usePathRead(source, `/samples/provinces?month=${month}`, null);
  const { body } = read;
  const items = useMemo(() => {
    if (count > 0) return manyItems(managerItems(say), count);
    const sales = parseMonthSales(body, ctx.lang);
    return sales && monthSalesVM(ctx, say, sales);
  }, [count, body, ctx, say]);
  const handlers = useMemo<ItemHandlers>(
    () => ({ open: nav.open, chip: nothing, action: nothing, toggle: nothing }),
    [nav],
  );
  const chips = [0, -1, -2, -30].map((back) => {
    const key = shiftPeriod(newest, back);
    return { key, label: ctx.t(monthKey(Number(key.slice(5)))), selected: key === month };
  });
  return (
    <Frame>
      <Header
        ctx={ctx}
        title={say('مبيعات المحافظات', 'Sales by province')}
        onBack={nav.back}
        // a mouse cannot pull the list down
        trailing={<IconButton icon="refresh" label={say('تحديث', 'Refresh')} onPress={read.refresh} />}
      >
        <Chips chips={chips} onSelect={setMonth} />
      </Header>
      <ReadBody
        ctx={ctx}
        read={read}
        onEndReached={count < rows ? () => setCount(Math.min(rows, count + page)) : undefined}
        footer={count < rows ? <Loading /> : null}
        items={items}
        handlers={handlers}
        notFound={[
          {
            type: 'centre',
            key: 'none',
            icon: 'chart',
            title: say('لا مبيعات لهذا الشهر', 'No sales for this month'),
            body: null,
          },
        ]}
      />
    </Frame>
  );
}

/** The samples over and over, each round under keys of its own. */
const manyItems = (samples: readonly ReadItem[], count: number): ReadItem[] =>
  Array.from({ length: count }, (_, i) => {
    const item = samples[i % samples.length] as ReadItem;
    return { ...item, key: `${i}:${item.key}` };
  });
