import { StyleSheet, View } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

import { TextPill } from './TextPill';

/** A word on the state of things, under the figure of a `SummaryHero`. */
export function HeroPill({ label, ink }: { label: string; ink: string }) {
  return (
    <View style={styles.row}>
      <TextPill
        text={label}
        fill={tokens.textColors.onFill}
        ink={ink}
        height={23}
        weight="semibold"
        style={styles.pill}
        textStyle={styles.label}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginTop: 12 },
  pill: { paddingVertical: 4, paddingHorizontal: 11, borderRadius: 999 },
  label: { fontSize: 11, lineHeight: 15 },
});
