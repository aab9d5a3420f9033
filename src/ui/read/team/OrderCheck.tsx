/*
 * Draws a card with the title of a check and its result as a pill, read out together as one
 * element.
 */
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Pill, type PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** One check of a visit and how it came out. */
export function OrderCheck({ title, pill }: { title: string | null; pill: PillRecord }) {
  // A null title still renders an empty text, which takes the free width and keeps the pill at the
  // end of the line.
  return (
    <PulseCard>
      <View accessible accessibilityLabel={joinA11y(title, pill.label)} style={styles.line}>
        <Text variant="body" weight="semibold" style={styles.title}>
          {title ?? ''}
        </Text>
        <Pill pill={pill} />
      </View>
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  title: { flex: 1, color: tokens.textColors.primary },
});
