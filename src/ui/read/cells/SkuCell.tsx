import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { METER_FILL, SKU_FILL, type PaceTone } from '@/ui/chart/chartColors';
import { Track } from '@/ui/chart/Track';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Hair } from './Hair';
import { Pressed } from './Pressed';
import type { Target, ToneText } from './readItem';
import { RowEnd } from './RowEnd';
import { SmallPill } from './SmallPill';

export interface SkuRow {
  readonly key: string;
  readonly title: string;
  readonly quantity: string | null;
  readonly pct: string | null;
  readonly meta: string | null;
  /** Sold outside the area. */
  readonly outside?: string | null;
  /** In percent. */
  readonly fill: number | null;
  readonly tone: keyof typeof SKU_FILL;
  /** Colours the bar in place of `tone`. */
  readonly fillTone?: PaceTone | null;
  /** The expected percent by now. */
  readonly pace: number | null;
  readonly pill?: ToneText | null;
  readonly target: Target;
}

interface Props {
  row: SkuRow;
  first: boolean;
  onOpen: (target: string) => void;
}

/** A product, or anything else with a target of its own. */
export const SkuCell = memo(function SkuCell({ row, first, onOpen }: Props) {
  const { title, quantity, pct, meta, outside, fill, fillTone, pill, target } = row;
  return (
    <>
      <Hair show={!first} />
      <Pressed target={target} onOpen={onOpen} label={joinA11y(title, quantity, pill?.text, pct, meta, outside)}>
        {(pressed) => (
          <View style={[styles.row, pressed && styles.pressed]}>
            <View style={styles.line}>
              <Text variant="label" weight="semibold" numberOfLines={2} style={styles.title}>
                {title}
              </Text>
              <View style={styles.end}>
                {pill ? <SmallPill {...pill} /> : null}
                {!pill && quantity ? (
                  <Figure size={14} weight="bold" color={textColors.secondary}>
                    {quantity}
                  </Figure>
                ) : null}
                {pct ? (
                  <View style={styles.pct}>
                    <Figure size={14} color={textColors.primary}>
                      {pct}
                    </Figure>
                  </View>
                ) : null}
                <RowEnd target={target} />
              </View>
            </View>
            {meta ? (
              <Text variant="caption" style={styles.quiet}>
                {meta}
              </Text>
            ) : null}
            {outside ? (
              <View style={styles.pills}>
                <SmallPill text={outside} tone="stone" />
              </View>
            ) : null}
            {fill !== null && (
              <View style={styles.track}>
                <Track
                  height={7}
                  fill={fill}
                  color={fillTone ? METER_FILL[fillTone] : SKU_FILL[row.tone]}
                  mark={row.pace}
                  reach={3}
                />
              </View>
            )}
          </View>
        )}
      </Pressed>
    </>
  );
});

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: { gap: 5, minHeight: 56, justifyContent: 'center', paddingVertical: 12, paddingHorizontal: 14 },
  pressed: { opacity: 0.7 },
  // with large text the figures go below the name, which would else be cut to its first letters
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10 },
  end: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 10, marginStart: 'auto' },
  pills: { flexDirection: 'row' },
  title: { flexGrow: 1, flexShrink: 1, flexBasis: 90, color: textColors.primary },
  pct: { minWidth: 42, alignItems: 'flex-end' },
  quiet: { color: textColors.secondary },
  track: { marginTop: 5, marginBottom: 2 },
});
