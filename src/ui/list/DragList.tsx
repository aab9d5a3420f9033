import { memo, type ReactNode, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';

import { haptics } from '@/platform/haptics/haptics';

import { createDragOrder, type DragOrder, ROW_GAP } from './dragOrder';

/** Makes a part of a row the handle that it is dragged by. */
export type Grip = (handle: ReactNode) => ReactNode;

interface Props<Item> {
  data: readonly Item[];
  /** Never holds a "|". */
  keyOf: (item: Item) => string;
  enabled: boolean;
  /** Keep the function while the rows are the same: a new one draws them all again. */
  render: (item: Item, index: number, grip: Grip) => ReactNode;
  /** The keys in their new order. Store it, and give the items back in it. */
  onDrop: (keys: readonly string[]) => void;
}

/**
 * Rows that the user puts in order. All of them are drawn, so it is for short lists. A page that scrolls needs a
 * `GestureHandlerRootView` around its scroll view: within it alone, Android lets the page take the finger from the row.
 */
export function DragList<Item>({ data, keyOf, enabled, render, onDrop }: Props<Item>) {
  const keys = data.map(keyOf);
  const [rows] = useState(() => createDragOrder(keys, haptics.play));
  const { laid, order, lifted } = useSyncExternalStore(rows.subscribe, rows.state, rows.state);
  useLayoutEffect(() => rows.follow(keys, onDrop));

  const items = new Map(data.map((item) => [keyOf(item), item]));
  return (
    <GestureHandlerRootView style={styles.list}>
      {laid.map((id) => {
        const item = items.get(id);
        const place = { index: order.indexOf(id), shift: rows.shiftOf(id), isLifted: lifted?.key === id };
        return item === undefined ? null : (
          <DragRow<Item> key={id} {...{ id, item, enabled, render, rows }} {...place} />
        );
      })}
    </GestureHandlerRootView>
  );
}

const panOf = (rows: DragOrder, id: string) =>
  Gesture.Pan()
    .minDistance(0)
    .runOnJS(true)
    .onStart(() => rows.start(id))
    .onUpdate(({ translationY }) => rows.move(translationY))
    .onFinalize(rows.end);

interface RowProps<Item> extends Pick<Props<Item>, 'enabled' | 'render'> {
  id: string;
  item: Item;
  index: number;
  /** How far it is drawn from where it is laid out. */
  shift: number;
  isLifted: boolean;
  rows: DragOrder;
}

function DragRowView<Item>({ id, item, index, shift, isLifted, enabled, render, rows }: RowProps<Item>) {
  const pan = useMemo(() => panOf(rows, id).enabled(enabled), [rows, id, enabled]);
  const grip: Grip = (handle) => (
    <GestureDetector gesture={pan}>
      <View collapsable={false}>{handle}</View>
    </GestureDetector>
  );
  return (
    <View
      onLayout={({ nativeEvent }) => rows.measure(id, nativeEvent.layout.height)}
      style={[{ transform: [{ translateY: shift }] }, isLifted && styles.lifted]}
    >
      {render(item, index, grip)}
    </View>
  );
}
const DragRow = memo(DragRowView) as typeof DragRowView;

const styles = StyleSheet.create({
  list: { gap: ROW_GAP },
  lifted: { zIndex: 1, elevation: 4, opacity: 0.95 },
});
