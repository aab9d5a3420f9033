import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import type { PasswordRuleState } from '@/core/session/password/passwordRules';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { control, textColors, surfaces } = tokens;
const LOOKS = {
  met: { fill: control.on, ring: control.on, icon: 'check', mark: textColors.onFill, ink: textColors.primary },
  failing: {
    fill: surfaces.redTintFill,
    ring: surfaces.redTintFill,
    icon: 'cross',
    mark: textColors.redInk,
    ink: textColors.redInk,
  },
  untouched: { fill: undefined, ring: control.ring, icon: null, mark: undefined, ink: textColors.secondary },
} as const;

/** One rule for a new password, and how it stands. */
export function RuleRow({ state, label }: { state: PasswordRuleState; label: string }) {
  const t = useT();
  const { fill, ring, icon, mark, ink } = LOOKS[state];
  const spoken = { met: t('login.rule_met', { label }), failing: t('login.rule_failing', { label }), untouched: label };
  return (
    <View accessible accessibilityLabel={spoken[state]} style={styles.row}>
      <View style={[styles.mark, { backgroundColor: fill, borderColor: ring }]}>
        {icon && <PulseIcon name={icon} size={14} strokeWidth={2.6} color={mark} />}
      </View>
      <Text variant="label" style={[styles.label, { color: ink }]}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 28 },
  mark: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { flex: 1 },
});
