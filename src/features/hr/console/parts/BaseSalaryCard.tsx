import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GlassInput } from '@/ui/looks/glass/GlassInput';
import { GX } from '@/ui/looks/glass/gx';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';

import { edged } from '../../kit/edged';
import { tell } from '../../kit/tell';
import { useHrSetSalary } from '../data/hrConsole';
import type { Currency } from '../data/hrParse';
import { failureText } from '../model/failureText';
import { fmtMoney, readSalary } from '../model/payroll';
import { CurrencyToggle } from './CurrencyToggle';

interface Props {
  ctx: ViewContext;
  id: string;
  baseSalary: number | null;
  baseCurrency: Currency;
}

/** What was typed outlasts "Cancel", so that a look at the saved salary costs nothing. */
export function BaseSalaryCard({ ctx, id, baseSalary, baseCurrency }: Props) {
  const { t } = ctx;
  const [isEditing, setEditing] = useState(false);
  const [text, setText] = useState(baseSalary === null ? '' : String(baseSalary));
  const [currency, setCurrency] = useState(baseCurrency);
  const { mutate, isPending: busy } = useHrSetSalary();

  function save(): void {
    const salary = readSalary(text);
    if (Number.isNaN(salary)) return tell(t('hr.payrollBase'), t('hr.payrollInvalidAmount'));
    mutate(
      { id, base_salary: salary, base_currency: currency },
      {
        onSuccess: () => setEditing(false),
        onError: (error) => tell(t('hr.payslipActionFailed'), failureText(ctx, error)),
      },
    );
  }

  return (
    <GlassCard style={styles.card}>
      <View style={styles.line}>
        <Text variant="label" weight="semibold" accessibilityRole="header" style={styles.caption}>
          {t('hr.payrollBaseSalary')}
        </Text>
        {!isEditing && <LinkButton small label={t('common.edit')} onPress={() => setEditing(true)} />}
      </View>
      {isEditing ? (
        <>
          <GlassInput
            accessibilityLabel={t('hr.payrollBaseSalary')}
            keyboardType="numeric"
            placeholder="0"
            textAlign="right"
            style={edged}
            value={text}
            onChangeText={setText}
          />
          <View style={styles.line}>
            <CurrencyToggle value={currency} onChange={setCurrency} />
            <LinkButton small label={t('common.cancel')} onPress={() => setEditing(false)} />
          </View>
          <GlassCta label={t('common.save')} disabled={busy} onPress={save} />
        </>
      ) : (
        <Figure size={28} color={GX.label}>
          {baseSalary === null ? t('hr.payrollNotSet') : fmtMoney(baseSalary, baseCurrency)}
        </Figure>
      )}
    </GlassCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, padding: 16 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12, minHeight: 44 },
  caption: { flexShrink: 1, color: GX.label2 },
});
