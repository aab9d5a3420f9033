/*
 * Draws steps as rows that are placed by a shared list of ids, which a drag rearranges directly
 * while the finger moves. On release the row's new index is reported; arrows and taps report
 * through their own actions. The player's order then comes back in the view model and is written
 * over the shared list. The shared list is thus a preview, and the view model has the last word.
 */
import { useLayoutEffect, useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { haptics } from '@/platform/haptics/haptics';
import type { Haptic } from '@/platform/haptics/port';
import { Press } from '@/ui/button/Press';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { draggedTo, placeIn } from '../model/dragSlots';
import type { OrderVM, StepVM } from '../model/questionVM';
import { markLook } from './markLook';

const ROW_HEIGHT = 66;
const ROW_GAP = 10;
const SPRING = { damping: 20, stiffness: 240 };
const LIFTED = '0 18px 30px -14px rgba(0,0,0,0.35)';
const AT_REST = '0 1px 0 rgba(23,24,27,0.06)';

/**
 * Wrapped so that it can be handed over as a plain function and still be called as a method of
 * `haptics`.
 */
const play = (haptic: Haptic) => haptics.play(haptic);

export interface OrderActions {
  orderTap(id: string): void;
  /**
   * `to` is an index from 0, the place that the row has when it is dropped.
   */
  orderPlace(id: string, to: number): void;
  /**
   * `by` is relative: -1 goes one place up, 1 goes one place down.
   */
  orderMove(id: string, by: number): void;
}

/** Steps that are put in order by drag, by arrows, or by tapping one and then the place it belongs to. */
export function DragOrderList({ vm, on }: { vm: OrderVM; on: OrderActions }) {
  const ids = vm.items.map(({ id }) => id);
  const order = useSharedValue<readonly string[]>(ids);
  // The array of ids is new on each render, so it cannot serve as a dependency. Its text changes
  // only when the order does, which keeps a plain render from overwriting a drag that is under
  // way.
  const known = JSON.stringify(ids);
  // whatever was dragged, the player's own order holds
  useLayoutEffect(() => order.set(JSON.parse(known) as string[]), [order, known]);
  // a row has room for two lines at the phone's text size
  const height = ROW_HEIGHT * Math.min(1.6, Math.max(1, useWindowDimensions().fontScale));
  // The distance from the top of one row to the top of the next. At normal text size it is 66 + 10
  // = 76, so the row at index 2 starts at 152; at a text scale of 2 the factor stops at 1.6, which
  // gives 115.6.
  const pitch = height + ROW_GAP;
  return (
    <GestureHandlerRootView style={{ height: ids.length * pitch, marginTop: ROW_GAP }}>
      {vm.items.map((item) => (
        <Row key={item.id} {...{ item, vm, on, order, height, pitch }} />
      ))}
    </GestureHandlerRootView>
  );
}

interface RowProps {
  item: StepVM;
  vm: OrderVM;
  on: OrderActions;
  /** As it is while a finger is down. */
  order: SharedValue<readonly string[]>;
  height: number;
  pitch: number;
}

interface Drag extends Pick<RowProps, 'order' | 'pitch'> {
  readonly id: string;
  readonly locked: boolean;
  readonly onPlace: OrderActions['orderPlace'];
  /**
   * Where the dragged row is drawn; it has no effect on a row at rest.
   */
  readonly top: SharedValue<number>;
  readonly isDragged: SharedValue<boolean>;
  /** As it was when the finger went down. */
  readonly before: SharedValue<readonly string[]>;
}

/**
 * The callbacks run on the UI thread, so calls into ordinary JavaScript go through `scheduleOnRN`.
 * A minimum distance of 0 lifts the row without waiting for the finger to travel.
 */
const rowPan = ({ id, locked, onPlace, order, pitch, top, isDragged, before }: Drag) =>
  Gesture.Pan()
    .enabled(!locked)
    .minDistance(0)
    .onStart(() => {
      // Kept for two uses: the start slot from which the drag is measured, and the order to go
      // back to if the drag is broken off.
      before.set(order.get());
      top.set(placeIn(order.get(), id) * pitch);
      isDragged.set(true);
      scheduleOnRN(play, 'light');
    })
    .onUpdate(({ translationY }) => {
      // The translation counts from the start of the gesture, so it is added to the start slot.
      // Adding it to the current slot would count places already passed twice. With a pitch of 76,
      // a row from index 1 that is pulled down by 80 wants its top at 76 + 80 = 156.
      const next = draggedTo(order.get(), id, placeIn(before.get(), id) * pitch + translationY, pitch);
      top.set(next.y);
      order.set(next.order);
    })
    .onEnd(() => {
      scheduleOnRN(play, 'selection');
      // Only the final place is reported, once; the swaps on the way stay in the shared list.
      scheduleOnRN(onPlace, id, placeIn(order.get(), id));
    })
    .onFinalize((_event, wasDropped) => {
      // This runs after a drop as well as after a cancelled drag, and only the latter restores the
      // order. The check of `isDragged` leaves out touches that never became a drag, for which
      // `before` is empty or stale.
      if (isDragged.get() && !wasDropped) order.set(before.get());
      isDragged.set(false);
    });

function useRowDrag({ item: { id }, vm: { locked }, on: { orderPlace: onPlace }, order, pitch }: RowProps) {
  const top = useSharedValue(0);
  const before = useSharedValue<readonly string[]>([]);
  const isDragged = useSharedValue(false);
  // Keeps the same gesture across renders, as long as `orderPlace`, the lock and the pitch stay
  // the same.
  const gesture = useMemo(
    () => rowPan({ id, locked, onPlace, order, pitch, top, isDragged, before }),
    [id, locked, onPlace, order, pitch, top, isDragged, before],
  );
  // Each row reads the same shared order, so the others spring to their new slots while one is
  // dragged. The dragged row follows the finger without a spring, and springs into its slot once
  // it is let go.
  const style = useAnimatedStyle(() => {
    const lifted = isDragged.get();
    const slot = placeIn(order.get(), id) * pitch;
    return {
      zIndex: lifted ? 10 : 1,
      boxShadow: lifted ? LIFTED : AT_REST,
      transform: [
        { translateY: lifted ? top.get() : withSpring(slot, SPRING) },
        { scale: withTiming(lifted ? 1.035 : 1, { duration: 140 }) },
      ],
    };
  });
  return { gesture, style };
}

/**
 * The drag listens on the handle only, which leaves the face free for taps and the arrows for
 * presses. When locked, the arrows go, while the handle keeps its width with an unseen grip.
 */
function Row(props: RowProps) {
  const { item, vm, on, height } = props;
  const { id, text, position, lifted, canUp, canDown } = item;
  const { gesture, style } = useRowDrag(props);
  // A step lifted by a tap takes the selected look, whatever its mark is.
  const { fill, ink, ring } = markLook(lifted ? 'selected' : item.mark);
  return (
    <Animated.View style={[styles.row, { height, backgroundColor: fill, borderColor: ring ?? '#DEDED8' }, style]}>
      <Press
        selected={lifted}
        disabled={vm.locked}
        accessibilityLabel={joinA11y(position, text)}
        onPress={() => on.orderTap(id)}
        style={styles.face}
      >
        <Text fixed variant="label" weight="bold" style={{ color: ink }}>
          {position}
        </Text>
        <Text variant="body" numberOfLines={2} style={{ flex: 1, color: ink }}>
          {text}
        </Text>
      </Press>
      {!vm.locked && (
        <View>
          <Arrow icon="up" label={joinA11y(vm.moveUpA11y, text)} enabled={canUp} onPress={() => on.orderMove(id, -1)} />
          <Arrow
            icon="down"
            label={joinA11y(vm.moveDownA11y, text)}
            enabled={canDown}
            onPress={() => on.orderMove(id, 1)}
          />
        </View>
      )}
      <GestureDetector gesture={gesture}>
        <View collapsable={false} style={styles.handle}>
          <Grip color={vm.locked ? 'transparent' : tokens.line.hair2} />
        </View>
      </GestureDetector>
    </Animated.View>
  );
}

interface ArrowProps {
  icon: 'up' | 'down';
  label: string;
  enabled: boolean;
  onPress: () => void;
}

/**
 * There is one icon, pointing down; the upward arrow is the same one turned by 180 degrees.
 */
function Arrow({ icon, label, enabled, onPress }: ArrowProps) {
  return (
    <Press dim={0.5} disabled={!enabled} accessibilityLabel={label} onPress={onPress} style={styles.arrow}>
      <View style={icon === 'up' && { transform: [{ rotate: '180deg' }] }}>
        <PulseIcon name="chevd" size={20} color={enabled ? tokens.textColors.primary : '#CFCFC9'} />
      </View>
    </Press>
  );
}

/**
 * Six dots wrap into three rows of two: the width of 19 less the padding of 8 leaves 11, just
 * enough for 4 + 3 + 4.
 */
function Grip({ color }: { color: string }) {
  return (
    <View {...hidden()} style={styles.grip}>
      {Array.from({ length: 6 }, (_, at) => (
        <View key={at} style={[styles.dot, { backgroundColor: color }]} />
      ))}
    </View>
  );
}

/**
 * All rows lie at the top of the list and are moved into place by their transform alone. They add
 * no height, so the list has to set its own.
 */
const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 18,
    borderWidth: 1,
  },
  face: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 12, paddingStart: 16 },
  arrow: { flex: 1, width: 40, alignItems: 'center', justifyContent: 'center' },
  handle: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: 10 },
  grip: { flexDirection: 'row', flexWrap: 'wrap', width: 19, gap: 3, paddingHorizontal: 4 },
  dot: { width: 4, height: 4, borderRadius: 2 },
});
