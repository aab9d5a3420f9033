import { useLocalSearchParams } from 'expo-router';
import { useMemo, useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { LongList } from '@/ui/list/LongList';
import { Cell } from '@/ui/read/cells/Cell';
import type { ItemHandlers, ReadItem } from '@/ui/read/cells/readItem';
import { Frame } from '@/ui/read/Frame';
import { Loading } from '@/ui/read/Loading';

import { DockedPage } from './DockedPage';
import { longItems } from './kit/longItems';
import { useSay } from './kit/useSay';

const nothing = () => undefined;

/**
 * A list longer than any that the stand-in server has. Sign in first, then open `/dev/list?rows=2000`; with `&page=30` it
 * gets them a page at a time.
 */
export function ListPage() {
  const { rows = '2000', page = rows } = useLocalSearchParams<{ rows?: string; page?: string }>();
  return (
    <DockedPage>
      <Frame>
        <Items rows={Number(rows)} page={Number(page)} />
      </Frame>
    </DockedPage>
  );
}

function Items({ rows, page }: { rows: number; page: number }) {
  const say = useSay();
  const { open } = useNav();
  const [count, setCount] = useState(page);
  const items = useMemo(() => manyItems(longItems(say), count), [say, count]);
  const draw = useMemo(() => {
    const handlers: ItemHandlers = { open, chip: nothing, action: nothing, toggle: nothing };
    return ({ item }: { item: ReadItem }) => <Cell item={item} h={handlers} />;
  }, [open]);
  const hasMore = count < rows;
  return (
    <LongList
      data={items}
      renderItem={draw}
      onEndReached={hasMore ? () => setCount(Math.min(rows, count + page)) : undefined}
      ListFooterComponent={hasMore ? <Loading /> : null}
    />
  );
}

/** The samples over and over, each round under keys of its own. */
const manyItems = (samples: readonly ReadItem[], count: number): ReadItem[] =>
  Array.from({ length: count }, (_, i) => {
    const item = samples[i % samples.length] as ReadItem;
    return { ...item, key: `${i}:${item.key}` };
  });
