import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GlassInput } from '@/ui/looks/glass/GlassInput';
import { GX } from '@/ui/looks/glass/gx';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';

import { edged } from '../../kit/edged';
import { tell } from '../../kit/tell';
import type { Currency } from '../data/hrParse';
import { hrWrites } from '../data/hrWrites';
import { fmtMoney, readSalary } from '../model/payroll';
import { useHrWrite } from '../useHrWrite';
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
  const { busy, notice, send } = useHrWrite(ctx);

  async function save(): Promise<void> {
    const salary = readSalary(text);
    if (Number.isNaN(salary)) return tell(t('hr.payrollBase'), t('hr.payrollInvalidAmount'));
    const end = await send(hrWrites.setSalary(id, { base_salary: salary, base_currency: currency }));
    if (end?.kind === 'done') setEditing(false);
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
        <StillWhileSending style={styles.form}>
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
          {notice && <ErrorLine text={notice} />}
          <GlassCta label={t('common.save')} disabled={busy} onPress={() => void save()} />
        </StillWhileSending>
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
  form: { gap: 10 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12, minHeight: 44 },
  caption: { flexShrink: 1, color: GX.label2 },
});
