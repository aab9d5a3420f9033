import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Card } from '@/ui/list/Card';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import type { OwnerStepVM } from '../model/ownerReviewVM';

interface Props {
  vm: OwnerStepVM;
  /** The key of the chosen way to pay. */
  pay: string | null;
  onPay: (key: string) => void;
}

/** What the owner's signature does, and how the days are paid. */
export function OwnerStep({ vm, pay, onPay }: Props) {
  return (
    <Card>
      <View style={styles.card}>
        <View style={styles.heading}>
          <LeaveIcon name="pencil" size={20} color={tokens.textColors.redInk} />
          <Text variant="body" weight="semibold" style={styles.ink}>
            {vm.title}
          </Text>
        </View>
        {vm.body ? (
          <Text variant="meta" style={styles.quiet}>
            {vm.body}
          </Text>
        ) : null}
        {vm.balanceSummary ? (
          <View style={styles.summary}>
            <Text variant="body" weight="bold" style={styles.ink}>
              {vm.balanceSummary}
            </Text>
          </View>
        ) : null}
        {vm.balanceLine ? (
          <Text variant="body" weight="semibold" style={styles.ink}>
            {vm.balanceLine}
          </Text>
        ) : null}
        {vm.pay.length > 0 && (
          <View accessibilityRole="radiogroup" style={styles.options}>
            {vm.pay.map((option) => (
              <PayOption key={option.key} option={option} chosen={option.key === pay} onPay={onPay} />
            ))}
          </View>
        )}
      </View>
    </Card>
  );
}

interface OptionProps extends Pick<Props, 'onPay'> {
  option: OwnerStepVM['pay'][number];
  chosen: boolean;
}

function PayOption({ option: { key, label, hint }, chosen, onPay }: OptionProps) {
  return (
    <Press
      accessibilityRole="radio"
      accessibilityLabel={joinA11y(label, hint)}
      selected={chosen}
      onPress={() => onPay(key)}
      style={({ pressed }) => [styles.option, chosen && styles.chosen, pressed && styles.pressed]}
    >
      <Text variant="body" weight="semibold" style={chosen ? styles.chosenLabel : styles.ink}>
        {label}
      </Text>
      {hint ? (
        <Text variant="meta" style={styles.quiet}>
          {hint}
        </Text>
      ) : null}
    </Press>
  );
}

const { textColors, surfaces, line, brand } = tokens;
const OPTION_INSET = { x: 14, y: 11 };
const styles = StyleSheet.create({
  card: { gap: 10, padding: 14 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  ink: { color: textColors.primary, flexShrink: 1 },
  quiet: { color: textColors.secondary },
  summary: { paddingVertical: 10, paddingHorizontal: 12, borderRadius: 14, backgroundColor: surfaces.neutralFill },
  options: { gap: 8 },
  option: {
    gap: 2,
    borderRadius: 16,
    backgroundColor: surfaces.card,
    ...innerRing(1, line.hair2, OPTION_INSET),
  },
  chosen: innerRing(2, brand.trust, OPTION_INSET),
  pressed: { backgroundColor: surfaces.canvas },
  chosenLabel: { color: textColors.blueInk },
});
