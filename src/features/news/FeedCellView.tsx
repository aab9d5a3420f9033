/*
 * Draws a single cell of the feed: a note becomes a padded line of text, and a post becomes a
 * slice of a card holding one pressable row. The cell's first and last flags go to the slice, and
 * first also decides whether a divider stands above the row. Pressing a row hands its target
 * string to onOpen, so the caller decides where that leads.
 */
import { StyleSheet, View } from 'react-native';

import { DateChip } from '@/ui/form/DateChip';
import { CardSlice } from '@/ui/list/CardSlice';
import { Divider } from '@/ui/list/Divider';
import { PressRow } from '@/ui/list/PressRow';
import { Tile } from '@/ui/list/Tile';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { FeedCell, FeedRowData } from './model/feedVM';
import { FootLine } from './parts/FootLine';
import { RowText } from './parts/RowText';

type Open = (target: string) => void;

/** A post of the feed, or its last line. The headings are the inbox's own. */
export const FeedCellView = ({ cell, onOpen }: { cell: Exclude<FeedCell, { kind: 'group' }>; onOpen: Open }) =>
  cell.kind === 'note' ? (
    <View style={styles.note}>
      <FootLine text={cell.text} />
    </View>
  ) : (
    <CardSlice first={cell.first} last={cell.last}>
      {!cell.first && <Divider inset={68} />}
      <FeedRow row={cell.row} onOpen={onOpen} />
    </CardSlice>
  );

/**
 * A chip wins over the tile, so the tile's icon and tone matter only without one; 'clock' is amber
 * and other icons are stone.
 */
const FeedRow = ({ row, onOpen }: { row: FeedRowData; onOpen: Open }) => (
  <PressRow accessibilityLabel={row.a11y} onPress={() => onOpen(row.target)} style={styles.row}>
    {row.chip ? (
      <DateChip chip={row.chip} />
    ) : (
      <Tile tone={row.tile === 'clock' ? 'amber' : 'stone'} icon={row.tile} size={42} />
    )}
    <RowText title={row.title} meta={row.meta} struck={row.cancelled} />
    <View style={styles.end}>
      {row.unread && <View style={styles.dot} />}
      <Text variant="caption" style={styles.time}>
        {row.time}
      </Text>
    </View>
  </PressRow>
);

/**
 * The 42 tile and two paddings of 11 come to 64, so minHeight lifts such a row to 68, while longer
 * text can still grow it.
 */
const styles = StyleSheet.create({
  note: { paddingTop: 16 },
  row: { minHeight: 68, paddingVertical: 11, paddingHorizontal: 14 },
  end: { alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: 6, paddingTop: 3 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: tokens.brand.red },
  time: { color: tokens.textColors.secondary },
});
