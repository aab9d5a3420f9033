import { Redirect } from 'expo-router';
import { type ReactElement, type ReactNode, useCallback, useMemo } from 'react';
import { View } from 'react-native';

import { DockScrollView } from '@/ui/dock/DockScrollView';
import { type ListItem, LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { EmptyState } from '@/ui/read/EmptyState';
import { Frame } from '@/ui/read/Frame';
import { Freshness } from '@/ui/read/Freshness';
import { Header } from '@/ui/read/Header';
import { ReadError } from '@/ui/read/ReadError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import type { StateItem } from './section';
import type { TrainingPageBase } from './useTrainingPage';

interface Props {
  page: TrainingPageBase;
  title: string;
  /** Where a record that the server does not have leads; without it, it shows the error card. */
  missing?: string;
}

/** What stands in place of a screen that may not be shown, or false. */
export function instead({ gated, isAllowed, read }: TrainingPageBase, missing?: string): ReactElement | false {
  if (gated) return <></>;
  if (!isAllowed || read.status === 'hidden' || read.status === 'forbidden') return <LeaveHome />;
  return missing !== undefined && read.status === 'not_found' && <Redirect href={missing} />;
}

/** Items of one card touch, and a heading brings its own room. */
type Placed = ListItem & { readonly first?: boolean };
function gapBefore(item: Placed, before: Placed | undefined): number {
  return !before || before.type === 'section' || item.type === 'section' || item.first === false ? 0 : 12;
}

interface ListProps<Item extends Placed> extends Props {
  items: readonly (Item | StateItem)[];
  /** The same function for as long as it draws the same. */
  draw: (item: Item) => ReactNode;
}

const isState = (item: ListItem): item is StateItem =>
  item.type === 'skeleton' || item.type === 'error' || item.type === 'empty';
/** What one chooses the answer with is not dimmed with it. */
const isControl = ({ type }: ListItem) => type === 'tabs' || type === 'chips';

/** A screen of training that is one list. */
export function TrainingListPage<Item extends Placed>({ page, title, missing, items, draw }: ListProps<Item>) {
  const { ctx, nav, read } = page;
  const { dimmed, refresh } = read;
  const data = useMemo(
    () => items.map((item, at) => ({ key: item.key, type: item.type, item, gap: gapBefore(item, items[at - 1]) })),
    [items],
  );
  const renderItem = useCallback(
    ({ item: { item, gap } }: { item: (typeof data)[number] }) => (
      <View style={{ marginTop: gap, opacity: dimmed && !isControl(item) ? 0.5 : 1 }}>
        {isState(item) ? <State item={item} onRetry={refresh} /> : draw(item)}
      </View>
    ),
    [dimmed, refresh, draw],
  );
  return (
    instead(page, missing) || (
      <Frame>
        <Header ctx={ctx} title={title} onBack={nav.back} />
        <LongList
          data={data}
          renderItem={renderItem}
          refreshControl={<PullToRefresh />}
          ListHeaderComponent={<Freshness ctx={ctx} read={read} />}
        />
      </Frame>
    )
  );
}

function State({ item, onRetry }: { item: StateItem; onRetry: () => void }) {
  if (item.type === 'skeleton') return <SkeletonCard lines={item.lines} />;
  if (item.type === 'error') return <ReadError onRetry={onRetry} />;
  return <EmptyState icon={item.icon ?? 'inbox'} tone="stone" title={item.title} body={item.body} />;
}

/** A screen of training that is one short page. Without children its answer is on its way, or did not come. */
export function TrainingScrollPage({ page, title, missing, children }: Props & { children: ReactNode }) {
  const { ctx, nav, read } = page;
  const waiting = read.status === 'loading' ? <SkeletonCard lines={2} /> : <ReadError onRetry={read.refresh} />;
  return (
    instead(page, missing) || (
      <Frame>
        <Header ctx={ctx} title={title} onBack={nav.back} />
        <DockScrollView refreshControl={<PullToRefresh />}>
          <Freshness ctx={ctx} read={read} />
          {children || waiting}
        </DockScrollView>
      </Frame>
    )
  );
}
