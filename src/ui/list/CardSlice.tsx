import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { PulseCard } from './PulseCard';

interface Props {
  first: boolean;
  last: boolean;
}

/**
 * One item of a long list, drawn as its part of one common card, so that the list can mount items one by one.
 * A clipping frame leaves room for the shadow, and the card runs out of it wherever the next item goes on.
 */
export function CardSlice({ first, last, children }: PropsWithChildren<Props>) {
  return (
    <View style={[styles.frame, first && styles.frameFirst, last && styles.frameLast]}>
      <PulseCard style={CARD[`${first}-${last}`]}>{children}</PulseCard>
    </View>
  );
}

const ROOM = 40;
/** More than the corner radius and the shadow need, so that both end outside the frame. */
const RUN_OUT = 80;

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', pointerEvents: 'box-none', marginHorizontal: -ROOM, paddingHorizontal: ROOM },
  frameFirst: { marginTop: -ROOM, paddingTop: ROOM },
  frameLast: { marginBottom: -ROOM, paddingBottom: ROOM },
});
const up = { marginTop: -RUN_OUT, paddingTop: RUN_OUT } as const;
const down = { marginBottom: -RUN_OUT, paddingBottom: RUN_OUT } as const;
const CARD = StyleSheet.create({
  'true-true': {},
  'true-false': down,
  'false-true': up,
  'false-false': { ...up, ...down },
});
