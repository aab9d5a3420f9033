import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { SETUP_STEPS, type SetupStep, stepNumber } from '@/core/session/setup/setupSteps';
import { RoundBack } from '@/ui/button/RoundBack';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

/** The segments tell which steps are done. */
function stepperModel(step: SetupStep) {
  const current = stepNumber(step);
  return {
    segments: SETUP_STEPS.map((_, at) => at < current - 1),
    labelKey: 'login.step_n1_of_n2' as const,
    args: { step: current, total: SETUP_STEPS.length },
  };
}

export function Stepper({ step, onBack }: { step: SetupStep; onBack?: () => void }) {
  const t = useT();
  const { segments, labelKey, args } = stepperModel(step);
  return (
    <View style={[styles.line, onBack && styles.withBack]}>
      {onBack && <RoundBack onPress={onBack} accessibilityLabel={t('common.back')} />}
      <View {...hidden()} style={styles.bar}>
        {segments.map((isDone, at) => (
          <View key={SETUP_STEPS[at]} style={[styles.segment, (isDone || at === args.step - 1) && styles.reached]} />
        ))}
      </View>
      <Text variant="note" weight="semibold" style={styles.label}>
        {t(labelKey, args)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  withBack: { minHeight: 44 },
  bar: { flex: 1, flexDirection: 'row', gap: 5 },
  segment: { flex: 1, height: 5, borderRadius: 3, backgroundColor: 'rgba(0,0,0,0.1)' },
  reached: { backgroundColor: tokens.surfaces.trust },
  label: { color: tokens.textColors.secondary },
});
