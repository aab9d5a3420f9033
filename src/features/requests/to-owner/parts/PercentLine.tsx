/*
 * Sets a label beside a stepper for a decimal percentage. It holds no value: typed text and steps
 * of 1 or -1 go to the caller, who turns them into a new text.
 */
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { rt } from '../formats';
import { Stepper } from './Stepper';

/**
 * Everything except the context and the label is spread into the Stepper, so these names must
 * match its own.
 */
interface Props {
  ctx: ViewContext;
  label: string;
  text: string;
  onText: (text: string) => void;
  onStep: (direction: 1 | -1) => void;
  danger: boolean;
}

/** The percentage that the owner grants. */
export function PercentLine({ ctx, label, ...stepper }: Props) {
  const t = rt(ctx);
  return (
    <View style={styles.line}>
      <Text variant="label" style={styles.label}>
        {label}
      </Text>
      <Stepper {...stepper} minusLabel={t('less')} plusLabel={t('more')} valueLabel={label} decimal />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { flex: 1, color: tokens.textColors.primary },
});
