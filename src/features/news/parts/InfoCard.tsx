/*
 * Draws the cards that tell when and where: one for the rows of a meeting, one for the due time of
 * a reminder. Both take finished words from the view model and share the same row layout. Opening
 * a link is left to the caller through `onLink`.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Divider } from '@/ui/list/Divider';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DetailVM, InfoRow } from '../model/detailVM';

/** A meeting's time, place and link. */
export function InfoCard({ rows, onLink }: { rows: readonly InfoRow[]; onLink: (url: string) => void }) {
  // No rows, no card: an empty frame would otherwise stay on the page.
  if (rows.length === 0) return null;
  // The icon serves as key, so no two rows may have the same one. A row without a `url`, such as
  // the link of a cancelled meeting, gets no press handler and the plain text colour.
  return (
    <PulseCard>
      {rows.map(({ icon, label, value, url, a11y }, at) => (
        <Fragment key={icon}>
          {at > 0 && <Divider />}
          <PressRow
            accessibilityRole="link"
            accessibilityLabel={joinA11y(label, value)}
            accessibilityHint={a11y}
            onPress={url ? () => onLink(url) : undefined}
            style={styles.row}
          >
            <Tile tone="trust" icon={icon} size={36} />
            <View style={styles.words}>
              <Text variant="caption" style={styles.quiet}>
                {label}
              </Text>
              <Text variant="body" weight="semibold" style={url ? styles.link : styles.value}>
                {value}
              </Text>
            </View>
          </PressRow>
        </Fragment>
      ))}
    </PulseCard>
  );
}

/** The same for a reminder. */
export const DueCard = ({ due }: { due: NonNullable<DetailVM['due']> }) => (
  <PulseCard>
    <PressRow accessibilityLabel={due.a11y} style={styles.row}>
      <Tile tone="amber" icon="clock" size={40} />
      <View style={styles.words}>
        <Text variant="caption" style={styles.quiet}>
          {due.label}
        </Text>
        <Text variant="figureSm" style={styles.value}>
          {due.time}
        </Text>
        <Text variant="meta" style={styles.quiet}>
          {due.sub}
        </Text>
      </View>
    </PressRow>
  </PulseCard>
);

const { primary, secondary, blueInk } = tokens.textColors;
/**
 * `link` differs from `value` in colour alone, which is how a row that can be opened stands out.
 * `words` takes the width left beside the tile.
 */
const styles = StyleSheet.create({
  row: { minHeight: 60, paddingVertical: 10, paddingHorizontal: 14 },
  words: { flex: 1, minWidth: 0 },
  quiet: { color: secondary },
  value: { ...rtlText, color: primary },
  link: { ...rtlText, color: blueInk },
});
