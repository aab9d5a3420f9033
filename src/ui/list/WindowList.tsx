import { memo, type ReactElement, type ReactNode, useCallback, useEffect, useState } from 'react';
import { type RefreshControlProps, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedScrollHandler, useComposedEventHandler, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { createEmitter } from '@/core/async/emitter';
import { pageInset } from '@/ui/dock/pageInset';
import { useDockScroll } from '@/ui/dock/useDockScroll';

import { type ListPlace, listWindow, movedTo, sumOf } from './listWindow';

export interface ListContent<Item> {
  readonly data: readonly Item[];
  readonly keyExtractor: (item: Item) => string;
  /** The same function for as long as it draws the same, or every item is drawn again. */
  readonly renderItem: (entry: { item: Item }) => ReactElement;
  readonly ListHeaderComponent: ReactElement;
  readonly refreshControl?: ReactElement<RefreshControlProps>;
}

interface Props<Item> extends ListContent<Item> {
  /** About how high an item is before it has been drawn. */
  guessHeight: (item: Item) => number;
}

/** The list hears of a scroll once in so many points. */
const STEP = 40;

/**
 * A list of heavy items in a tab. It mounts under three screens of them, most of it on the side that the finger is
 * going to. A `FlatList` spends as much behind the finger as ahead and keeps its first screen for good: within three
 * screens it shows gaps on a slow phone.
 */
export function WindowList<Item>({ refreshControl, ...content }: Props<Item>) {
  const dock = useDockScroll();
  // past the scroll view, which then is not drawn again at every step
  const [{ emit, on }] = useState(createEmitter<[y: number]>);
  const told = useSharedValue(0);
  const follow = useAnimatedScrollHandler(({ contentOffset: { y } }) => {
    if (Math.abs(y - told.get()) < STEP) return;
    told.set(y);
    scheduleOnRN(emit, y);
  });
  const onScroll = useComposedEventHandler([dock.onScroll, follow]);
  return (
    <Animated.ScrollView
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      refreshControl={refreshControl}
      {...dock}
      onScroll={onScroll}
      contentContainerStyle={[pageInset, dock.contentContainerStyle]}
    >
      <Items {...content} onScrolled={on} />
    </Animated.ScrollView>
  );
}

type ItemsProps<Item> = Props<Item> & { onScrolled: (listener: (y: number) => void) => () => void };

function Items<Item>({ data, keyExtractor, renderItem, guessHeight, onScrolled, ...list }: ItemsProps<Item>) {
  const screen = useWindowDimensions().height;
  const [place, setPlace] = useState<ListPlace>({ y: 0, lead: 0 });
  const [head, setHead] = useState(0);
  const { measured, onHeight } = useHeights();
  useEffect(() => onScrolled((y) => setPlace((from) => movedTo(y, from, screen))), [onScrolled, screen]);

  const heights = data.map((item) => measured.get(keyExtractor(item)) ?? guessHeight(item));
  // the first frame waits for one screen only
  const screens = measured.size === 0 ? 1 : undefined;
  const { first, end } = listWindow(heights, { ...place, y: place.y - head }, screen, screens);
  // No way leads past an item that was never drawn: coming back, its true height would move the page under the reader.
  const unseen = data.findIndex((item, i) => i >= end && !measured.has(keyExtractor(item)));
  return (
    <>
      <View onLayout={({ nativeEvent }) => setHead(nativeEvent.layout.height)}>{list.ListHeaderComponent}</View>
      <View style={{ height: sumOf(heights.slice(0, first)) }} />
      {data.slice(first, end).map((item) => {
        const key = keyExtractor(item);
        return <Measured key={key} id={key} item={item} draw={renderItem} onHeight={onHeight} />;
      })}
      <View style={{ height: sumOf(heights.slice(end, unseen < 0 ? undefined : unseen)) }} />
    </>
  );
}

/** The heights of the items that have been drawn, by key. */
function useHeights() {
  // one map in ever new records: a copy for each item would cost more the further one scrolls
  const [{ measured }, setKnown] = useState(() => ({ measured: new Map<string, number>() }));
  const onHeight = useCallback(
    (key: string, height: number) => {
      // a page that another one covers measures nothing at all
      if (height === 0 || measured.get(key) === height) return;
      setKnown({ measured: measured.set(key, height) });
    },
    [measured],
  );
  return { measured, onHeight };
}

interface MeasuredProps<Item> {
  id: string;
  item: Item;
  draw: ListContent<Item>['renderItem'];
  onHeight: (key: string, height: number) => void;
}

const Measured = memo(function Measured<Item>({ id, item, draw, onHeight }: MeasuredProps<Item>) {
  return <View onLayout={({ nativeEvent }) => onHeight(id, nativeEvent.layout.height)}>{draw({ item })}</View>;
}) as <Item>(props: MeasuredProps<Item>) => ReactNode;
