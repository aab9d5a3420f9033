import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { TextPill } from '@/ui/status/TextPill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  hint: string | null;
  /** Shown while the choice is made. */
  badge?: string | null;
  on: boolean;
  onPress: () => void;
  /** What belongs to the choice. */
  children?: ReactNode;
}

/** One of the choices of what a bonus change is about. */
export function ScopeRow({ label, hint, badge, on, onPress, children }: Props) {
  return (
    <View style={[styles.card, on ? styles.chosen : styles.rest]}>
      <PressRow
        accessibilityRole="radio"
        accessibilityLabel={joinA11y(label, hint, on && badge)}
        selected={on}
        onPress={onPress}
        dim={0.8}
        style={styles.row}
      >
        <Radio on={on} />
        <View style={styles.words}>
          <Text variant="label" weight="semibold" style={styles.label}>
            {label}
          </Text>
          {hint ? (
            <Text variant="caption" style={styles.hint}>
              {hint}
            </Text>
          ) : null}
        </View>
        {on && badge ? <TextPill text={badge} {...tokens.status.danger} /> : null}
      </PressRow>
      {children}
    </View>
  );
}

const Radio = ({ on }: { on: boolean }) => <View {...hidden()} style={[styles.radio, on && styles.filled]} />;

const { textColors, surfaces, line } = tokens;
const INSET = { x: 14, y: 0 };
const styles = StyleSheet.create({
  card: { borderRadius: 16, backgroundColor: surfaces.card },
  rest: innerRing(1, line.hair2, INSET),
  chosen: innerRing(1.5, textColors.redInk, INSET),
  row: { minHeight: 56, paddingVertical: 8 },
  radio: { width: 22, height: 22, borderRadius: 11, borderWidth: 1.5, borderColor: line.hair2 },
  filled: { borderWidth: 7, borderColor: textColors.redInk },
  words: { flex: 1, gap: 2 },
  label: { color: textColors.primary },
  hint: { color: textColors.secondary },
});
