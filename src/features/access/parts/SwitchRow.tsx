import { StyleSheet, View } from 'react-native';

import { Switch } from '@/ui/form/Switch';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  detail: string;
  on: boolean;
  onChange: (on: boolean) => void;
}

/** A row of a card that is on or off; pressing anywhere changes it. */
export function SwitchRow({ title, detail, on, onChange }: Props) {
  return (
    <PressRow
      accessibilityRole="switch"
      accessibilityLabel={joinA11y(title, detail)}
      selected={on}
      onPress={() => onChange(!on)}
      style={styles.row}
    >
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.title}>
          {title}
        </Text>
        <Text variant="meta" style={styles.detail}>
          {detail}
        </Text>
      </View>
      <Switch on={on} />
    </PressRow>
  );
}

/** Keeps the place of a row that may still come. */
export function SwitchRowPlaceholder() {
  return (
    <View {...hidden()} style={[styles.row, styles.waiting]}>
      <View style={[styles.bar, { width: '40%' }]} />
      <View style={[styles.bar, { width: '62%' }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    gap: 14,
    minHeight: 72,
    paddingVertical: 12,
    paddingHorizontal: 18,
  },
  waiting: { alignItems: 'flex-start', justifyContent: 'center', gap: 10 },
  bar: { height: 11, borderRadius: 6, backgroundColor: tokens.tint.track },
  words: { flex: 1, gap: 2 },
  title: { color: tokens.textColors.primary },
  detail: { color: tokens.textColors.secondary },
});
