import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { ArcMeter } from '@/ui/chart/ArcMeter';

interface Props {
  size?: number;
  stroke?: number;
  /** In percent. */
  pct: number | null | undefined;
  color: string;
  track: string;
}

/** A progress ring around what is put into it. */
export function Ring({ size = 96, stroke = 10, pct, color, track, children }: PropsWithChildren<Props>) {
  return (
    <View style={{ width: size, height: size }}>
      <ArcMeter size={size} stroke={stroke} pct={pct} color={color} track={track} />
      <View style={styles.centre}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
