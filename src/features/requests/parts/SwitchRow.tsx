import { StyleSheet, View } from 'react-native';

import { Switch } from '@/ui/form/Switch';
import { useErrorMark } from '@/ui/form/useErrorMark';
import { useFieldA11y } from '@/ui/form/useFieldA11y';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { fieldRings, pickRing } from '@/ui/theme/innerRing';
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
  const mark = useErrorMark(invalid);
  const states = useFieldA11y(invalid);
  return (
    <PressRow
      accessibilityRole="switch"
      ref={mark}
      {...states}
      accessibilityLabel={joinA11y(label, hint)}
      selected={on}
      onPress={() => onChange(!on)}
      dim={0.8}
      style={[styles.row, pickRing(RINGS, flat, invalid)]}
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
    </PressRow>
  );
}

const RINGS = fieldRings({ x: 14, y: 8 });
const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    borderRadius: 16,
    backgroundColor: tokens.surfaces.card,
  },
  words: { flex: 1, gap: 2 },
  label: { color: tokens.textColors.primary },
  hint: { color: tokens.textColors.secondary },
});
