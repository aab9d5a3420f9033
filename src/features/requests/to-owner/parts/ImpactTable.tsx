/*
 * Lays out tables from flex rows, without a grid that binds them. The columns line up only because
 * the heads and the rows share the same row, label and cell styles, so a width must be changed for
 * both at once. Texts arrive formatted, and this code settles weight, colour and dividing lines.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

// The tables of the impact sheet: a label, and a few figures with a smaller one below each.

interface SectionProps {
  title: string;
  /** At the far end of the header. */
  right?: string;
  children: ReactNode;
  /**
   * Gives the section a sunken background and takes away the line under its header, which a plain
   * section uses to set off its rows.
   */
  boxed?: boolean;
}

export function Section({ title, right, children, boxed = false }: SectionProps) {
  return (
    <View style={boxed ? styles.boxed : styles.section}>
      <View style={[styles.head, !boxed && styles.line]}>
        <Text variant="body" weight="bold" accessibilityRole="header" style={styles.primary}>
          {title}
        </Text>
        {right ? (
          <Text variant="caption" style={styles.note}>
            {right}
          </Text>
        ) : null}
      </View>
      {children}
    </View>
  );
}

interface CellText {
  readonly main: string;
  /**
   * Null, undefined and an empty text all leave the smaller line out.
   */
  readonly sub?: string | null;
}

interface RowProps {
  label: string;
  /**
   * The position carries meaning: index 2 is drawn bold and in red ink whatever it holds, so the
   * change has to be passed third.
   */
  cells: readonly CellText[];
  strong?: boolean;
  /**
   * Drops the dividing line below, for the row that ends a table.
   */
  last?: boolean;
}

/** The third cell is what changes, and always stands out. */
export function Row({ label, cells, strong = false, last = false }: RowProps) {
  return (
    <View style={[styles.row, !last && styles.line]}>
      <Text variant="caption" weight={strong ? 'bold' : 'medium'} style={styles.label}>
        {label}
      </Text>
      {Array.from(cells, (cell, at) => (
        <Cell key={at} {...cell} strong={strong || at === 2} ink={at === 2 ? textColors.redInk : undefined} />
      ))}
    </View>
  );
}

/**
 * A given ink colours both lines. Without one, the main figure is primary and the smaller one
 * tertiary.
 */
function Cell({ main, sub, strong, ink }: CellText & { strong: boolean; ink: string | undefined }) {
  return (
    <View style={styles.cell}>
      <Text variant="caption" weight={strong ? 'bold' : 'medium'} style={{ color: ink ?? textColors.primary }}>
        {main}
      </Text>
      {sub ? (
        <Text variant="micro" weight="medium" style={{ color: ink ?? textColors.tertiary }}>
          {sub}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The empty view takes the width of the row labels, so the titles stand above the cells. Titles
 * serve as keys and must differ, and there should be as many as a row has cells.
 */
export function ColumnHeads({ titles }: { titles: readonly string[] }) {
  return (
    <View style={styles.row}>
      <View style={styles.label} />
      {titles.map((title) => (
        <View key={title} style={styles.cell}>
          <Text variant="micro" style={styles.columnHead}>
            {title}
          </Text>
        </View>
      ))}
    </View>
  );
}

const { textColors, surfaces, line } = tokens;
/**
 * Widths are shares of what the gaps leave over: beside three cells of 1, a label of 1.15 gets
 * 1.15 / 4.15, about 28 percent.
 */
const styles = StyleSheet.create({
  section: { gap: 2 },
  boxed: { gap: 2, padding: 12, borderRadius: 16, backgroundColor: surfaces.sunken },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: 10,
    paddingVertical: 8,
  },
  line: { borderBottomWidth: 1, borderBottomColor: line.hair },
  note: { flexShrink: 1, color: textColors.secondary },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, paddingVertical: 7 },
  label: { flex: 1.15, color: textColors.primary },
  cell: { flex: 1, alignItems: 'flex-end' },
  columnHead: { color: textColors.tertiary },
  primary: { color: textColors.primary },
});
