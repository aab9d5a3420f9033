import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DetailLine, DetailSection } from '../model/personDetails';

const { primary, secondary, redInk, successInk } = tokens.textColors;
const INK = { minus: redInk, plus: successInk };

export function Section({ title, lines }: DetailSection) {
  if (lines.length === 0) return null;
  return (
    <View style={styles.section}>
      <Text variant="caption" accessibilityRole="header" style={{ color: secondary }}>
        {title}
      </Text>
      {lines.map((line, at) => (
        // oxlint-disable-next-line react/no-array-index-key -- two lines may be the very same
        <Line key={at} {...line} />
      ))}
    </View>
  );
}

function Line({ label, value, sub, tone, strong }: DetailLine) {
  const variant = strong ? 'body' : 'meta';
  return (
    <View accessible accessibilityLabel={joinA11y(label, sub, value)} style={[styles.line, strong && styles.total]}>
      <View style={styles.words}>
        <Text variant={variant} weight={strong ? 'semibold' : 'regular'} style={{ color: primary }}>
          {label}
        </Text>
        {sub ? (
          <Text variant="caption" style={{ color: secondary }}>
            {sub}
          </Text>
        ) : null}
      </View>
      <Text variant={variant} weight="semibold" style={{ color: tone ? INK[tone] : primary }}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  section: {
    gap: 6,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.card,
  },
  line: { flexDirection: 'row', gap: 12 },
  words: { flex: 1 },
  total: { marginTop: 4, paddingTop: 8, borderTopWidth: 1, borderColor: tokens.line.hair },
});
