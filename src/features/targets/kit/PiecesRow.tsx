/*
 * Draws a product with a `Stepper` for its pieces, and an error below when there is one. The row
 * is memoized and draws again only when a prop differs. The stepper knows no sku, so the row adds
 * it to a change before passing it up.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Hair } from '@/ui/read/cells/Hair';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Pieces } from '../pieces';
import { Stepper } from './Stepper';

interface Props {
  sku: string;
  title: string;
  meta?: string | null;
  /**
   * Null leaves the field empty, while 0 is shown as a figure.
   */
  value: Pieces;
  /** It differs from what is saved. */
  changed?: boolean;
  error?: string | null;
  /**
   * The first row has no hairline above it.
   */
  first: boolean;
  disabled?: boolean;
  /**
   * Left out, the stepper reads the text with `parsePieces`.
   */
  parse?: (text: string) => Pieces | 'invalid';
  /** The same function at every render, or each tap draws all rows. */
  onChange: (sku: string, value: Pieces) => void;
}

/** A product and its pieces, as one row of a card. */
export const PiecesRow = memo(function PiecesRow({
  sku,
  title,
  meta,
  error,
  first,
  changed,
  onChange,
  ...rest
}: Props) {
  // `rest` is `value`, `disabled` and `parse`, meant for the stepper alone. Its inline `onChange`
  // is a new function at each drawing, which does not disturb the memo of the row.
  return (
    <>
      <Hair show={!first} />
      <View style={styles.row}>
        <View style={styles.text}>
          <Text variant="body" weight="semibold" style={changed ? styles.changed : styles.title}>
            {title}
          </Text>
          {meta ? (
            <Text variant="caption" style={styles.meta}>
              {meta}
            </Text>
          ) : null}
        </View>
        <Stepper label={title} onChange={(value) => onChange(sku, value)} {...rest} />
      </View>
      {error ? (
        <Text variant="caption" accessibilityRole="alert" style={styles.error}>
          {error}
        </Text>
      ) : null}
    </>
  );
});

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 60,
    paddingHorizontal: 14,
    paddingVertical: 9,
  },
  text: { flex: 1, gap: 2 },
  title: { color: textColors.primary },
  changed: { color: textColors.blueInk },
  meta: { color: textColors.tertiary },
  error: { paddingHorizontal: 14, paddingBottom: 10, color: textColors.redInk },
});
