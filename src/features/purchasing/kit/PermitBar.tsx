/*
 * Draws a permit's shares as one stacked bar, and a legend for it. Both take their colours from
 * COLORS by part, so a dot matches its segment.
 */
import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { PermitBarParts } from '../model/permits';
import { box } from './look';
import { Meta } from './PoText';

type Part = keyof PermitBarParts;
/**
 * The segments follow one another in this order.
 */
const PARTS: readonly Part[] = ['used', 'ended', 'forOrders', 'free', 'short'];
const COLORS = {
  used: '#3A3B40',
  ended: '#B9B2A6',
  forOrders: tokens.brand.amber,
  free: tokens.brand.onlineDot,
  short: '#F5A3A8',
};

/**
 * The values are percentages of the bar's width. Parts of 0 or less are left out, and a larger one
 * is capped, so 130 is drawn as 100.
 */
export const PermitBar = ({ bar }: { bar: PermitBarParts }) => (
  <View {...hidden()} style={styles.bar}>
    {PARTS.filter((part) => bar[part] > 0).map((part) => (
      <View key={part} style={{ width: `${Math.min(100, bar[part])}%`, backgroundColor: COLORS[part] }} />
    ))}
  </View>
);

export const Legend = ({ dots }: { dots: readonly { readonly color: Part; readonly label: string }[] }) => (
  <View style={[box.wrap, styles.legend]}>
    {dots.map(({ color, label }) => (
      <View key={color} style={[box.row, box.tight]}>
        <View style={[styles.dot, { backgroundColor: COLORS[color] }]} />
        <Meta variant="caption">{label}</Meta>
      </View>
    ))}
  </View>
);

/**
 * The hidden overflow cuts the segments to the rounded ends, and the sunken background shows where
 * they leave room.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    height: 12,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: tokens.surfaces.sunken,
  },
  legend: { columnGap: 12, rowGap: 2 },
  dot: { width: 8, height: 8, borderRadius: 2 },
});
