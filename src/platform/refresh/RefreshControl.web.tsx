import { type PropsWithChildren, useRef } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type RefreshControlProps,
  StyleSheet,
  View,
} from 'react-native';

/** How far the finger has to go. */
const PULL = 90;

const scrolledIn = ({ currentTarget }: GestureResponderEvent): number =>
  (currentTarget as unknown as HTMLElement).querySelector('div')?.scrollTop ?? 0;

const placeOf = ({ nativeEvent }: GestureResponderEvent): number => nativeEvent.changedTouches[0]?.pageY ?? 0;

/** The toolkit's own draws nothing in the browser, and does not hear of a pull. */
export function RefreshControl({ refreshing, onRefresh, ...props }: PropsWithChildren<RefreshControlProps>) {
  const { tintColor, style, children } = props;
  const start = useRef<number | null>(null);
  function begin(event: GestureResponderEvent) {
    start.current = scrolledIn(event) > 0 ? null : placeOf(event);
  }
  function end(event: GestureResponderEvent) {
    if (start.current !== null && placeOf(event) - start.current > PULL) onRefresh?.();
  }
  return (
    <View style={[style, styles.frame]} onTouchStart={begin} onTouchEnd={end}>
      {children}
      {refreshing && <ActivityIndicator color={tintColor} style={styles.sign} />}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  sign: { position: 'absolute', top: 12, alignSelf: 'center' },
});
