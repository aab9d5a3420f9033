import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { STEPPER, STEPPER_LAYOUT, stepLabelShrinks, stepperSummary, type RouteStep } from './routeSteps';

interface Props {
  steps: readonly RouteStep[];
  looks?: typeof STEPPER;
}

/** How far a request has come, as one line of steps. */
export function RouteStepper({ steps, looks = STEPPER }: Props) {
  if (steps.length === 0) return null;
  return (
    <View accessible accessibilityLabel={stepperSummary(steps)} style={styles.line}>
      {Array.from(steps, (step, at) => (
        <Fragment key={at}>
          {at > 0 && <View style={steps[at - 1]?.state === 'done' ? styles.passed : styles.ahead} />}
          <Step {...step} look={looks[step.state]} />
        </Fragment>
      ))}
    </View>
  );
}

function Step({ label, state, look }: RouteStep & { look: (typeof STEPPER)[RouteStep['state']] }) {
  return (
    <View style={[styles.step, stepLabelShrinks(label) && styles.shrinks]}>
      <View style={[styles.dot, { backgroundColor: look.dot, boxShadow: look.halo }]} />
      <Text
        variant="caption"
        weight={state === 'now' ? 'semibold' : 'regular'}
        numberOfLines={STEPPER_LAYOUT.labelLines}
        style={{ flexShrink: 1, color: look.label }}
      >
        {label}
      </Text>
    </View>
  );
}

const connector = { flex: 1, minWidth: STEPPER_LAYOUT.connectorMin, height: 1.5, borderRadius: 1 } as const;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingTop: 10, paddingBottom: 2 },
  passed: { ...connector, backgroundColor: tokens.textColors.successInk },
  ahead: { ...connector, backgroundColor: tokens.line.hair2 },
  step: { flexDirection: 'row', alignItems: 'center', flexShrink: 0, gap: 6 },
  shrinks: { flexShrink: 1 },
  dot: { width: 9, height: 9, borderRadius: 5 },
});
