import { Pressable, StyleSheet, View } from 'react-native';

import { Switch } from '@/ui/form/Switch';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { fieldRings, pickRing } from '@/ui/theme/innerRing';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  hint?: string | null;
  on: boolean;
  onChange: (on: boolean) => void;
  invalid?: boolean;
}

/** A yes or no of a form; pressing anywhere changes it. */
export function SwitchRow({ label, hint, on, onChange, invalid }: Props) {
  const { flat } = useFinish();
  return (
    <Pressable
      accessibilityRole="switch"
      accessibilityLabel={label}
      aria-checked={on}
      onPress={() => onChange(!on)}
      style={pressDim(0.8, [styles.row, pickRing(RINGS, flat, invalid)])}
    >
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.label}>
          {label}
        </Text>
        {hint ? (
          <Text variant="caption" style={styles.hint}>
            {hint}
          </Text>
        ) : null}
      </View>
      <Switch on={on} />
    </Pressable>
  );
}

const RINGS = fieldRings({ x: 14, y: 8 });
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    borderRadius: 16,
    backgroundColor: tokens.surfaces.card,
  },
  words: { flex: 1, gap: 2 },
  label: { color: tokens.textColors.primary },
  hint: { color: tokens.textColors.secondary },
});
