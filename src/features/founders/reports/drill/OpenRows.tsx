/*
 * Draws a list whose rows unfold to show their lines. OpenRows owns the one piece of state, the
 * key of the open row, and each OpenRow is told whether it is open and reports presses back.
 * Opening a second row therefore closes the first without the rows knowing of each other. A long
 * press goes to the shared menu instead and leaves the open row as it is.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { hairline, FoundersList } from '../../kit/FoundersList';
import { useLongPressOpener } from '../../menu/LongPressMenu';
import type { DrillLine, DrillRow } from './copy';

/** Rows that open to their lines, one at a time. */
export function OpenRows({ rows }: { rows: readonly DrillRow[] }) {
  // Null means all rows are closed. Rows are matched by key alone, so keys must be unique: two
  // rows sharing a key would open and close together. Pressing the open row sets null again, and
  // pressing another replaces the key.
  const [openKey, setOpenKey] = useState<string | null>(null);
  return (
    <FoundersList>
      {rows.map((row) => (
        <OpenRow
          key={row.key}
          row={row}
          isOpen={row.key === openKey}
          onPress={() => setOpenKey(row.key === openKey ? null : row.key)}
        />
      ))}
    </FoundersList>
  );
}

/**
 * Renders one row and, when it is open and has lines, the panel under it. A row without lines
 * still takes the press and reports itself expanded, but shows no panel.
 */
function OpenRow({ row, isOpen, onPress }: { row: DrillRow; isOpen: boolean; onPress: () => void }) {
  const { r } = useBoardCopy();
  const openMenu = useLongPressOpener();
  // Rendered once because the same strings serve the visible texts, the accessibility label and
  // the menu. A null sub comes out as an empty string, which is why the caption is skipped on ''
  // and the menu's sub filters out empty parts before joining them.
  const [title, sub, value] = [r(row.title), r(row.sub), r(row.value)];
  return (
    <>
      <Press
        accessibilityLabel={joinA11y(title, sub, value)}
        aria-expanded={isOpen}
        dim={0.8}
        delayLongPress={350}
        onPress={onPress}
        onLongPress={openMenu ? () => openMenu({ title, sub: [sub, value].filter(Boolean).join(' · ') }) : undefined}
        style={styles.row}
      >
        <View style={styles.words}>
          <Text variant="label" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          {sub !== '' && (
            <Text variant="caption" weight="regular" numberOfLines={1} style={styles.quiet}>
              {sub}
            </Text>
          )}
        </View>
        <Text variant="label" numberOfLines={1} style={styles.value}>
          {value}
        </Text>
      </Press>
      {isOpen && row.lines && row.lines.length > 0 && <Lines lines={row.lines} />}
    </>
  );
}

/**
 * The panel of an open row. A line's title is already a finished string and is drawn as it stands,
 * while its value is copy and must pass through r. The hairline is added from the second line on,
 * so it separates lines and does not double the panel's top edge.
 */
const Lines = ({ lines }: { lines: readonly DrillLine[] }) => {
  const { r } = useBoardCopy();
  return (
    <View style={styles.panel}>
      {lines.map(({ key, title, value }, at) => (
        <View key={key} style={[styles.line, at > 0 && hairline]}>
          <Text variant="caption" weight="regular" numberOfLines={2} style={styles.lineTitle}>
            {title}
          </Text>
          <Text variant="caption" weight="regular" style={[styles.quiet, styles.figure]}>
            {r(value)}
          </Text>
        </View>
      ))}
    </View>
  );
};

const { textColors, surfaces } = tokens;
/**
 * Tabular digits all have one width, so amounts stay aligned from row to row. The const on the
 * entry keeps its literal type, which the style's type asks for. The object is spread into value
 * and also stands as a style of its own for the panel's amounts.
 */
const figure = { fontVariant: ['tabular-nums' as const] };
/**
 * In words, flex 1 with minWidth 0 lets the text column shrink below its content's width, so a
 * long title is cut to one line instead of pushing the value off the row.
 */
const styles = StyleSheet.create({
  figure,
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 54,
    paddingVertical: 9,
    paddingHorizontal: 14,
    userSelect: 'none',
  },
  words: { flex: 1, minWidth: 0, gap: 1 },
  title: { fontSize: 13.5, color: textColors.primary },
  value: { ...figure, fontSize: 13.5, color: textColors.primary },
  quiet: { color: textColors.secondary },
  panel: {
    marginHorizontal: 14,
    marginBottom: 12,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: surfaces.neutralFill,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 8 },
  lineTitle: { flex: 1, color: textColors.primary },
});
