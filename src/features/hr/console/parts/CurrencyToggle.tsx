import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { GX } from '@/ui/looks/glass/gx';

import type { Currency } from '../data/hrParse';

const CURRENCIES = ['IQD', 'USD'] as const;

export function CurrencyToggle({ value, onChange }: { value: Currency; onChange: (currency: Currency) => void }) {
  const t = useT();
  return (
    <View role="radiogroup" accessibilityLabel={t('hr.payrollCurrency')} style={styles.line}>
      {CURRENCIES.map((code) => (
        <Chip
          key={code}
          accessibilityRole="radio"
          label={code}
          selected={code === value}
          skin={SKIN}
          hitSlop={6}
          onPress={() => onChange(code)}
        />
      ))}
    </View>
  );
}

const chip = { minHeight: 36, paddingHorizontal: 14, borderRadius: GX.r.chip } as const;
const SKIN: ChipSkin = {
  variant: 'caption',
  lines: 1,
  rest: { box: { ...chip, backgroundColor: GX.tint.gray.bg }, text: { color: GX.label }, weight: 'semibold' },
  chosen: { box: { ...chip, backgroundColor: GX.red }, text: { color: '#FFFFFF' }, weight: 'semibold' },
};
const styles = StyleSheet.create({ line: { flexDirection: 'row', gap: 8 } });
