import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GlassInput } from '@/ui/looks/glass/GlassInput';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { edged } from '../../kit/edged';
import { type FormLine, newRow } from '../model/payroll';

interface Props {
  title: string;
  rows: readonly FormLine[];
  setRows: (update: (rows: readonly FormLine[]) => readonly FormLine[]) => void;
  addLabel: string;
  accent: string;
}

/** The earnings or the deductions of a payslip, as free lines. */
export function RowSection({ title, rows, setRows, addLabel, accent }: Props) {
  const t = useT();
  const change = (key: string, fields: Partial<FormLine>) =>
    setRows((now) => now.map((row) => (row.key === key ? { ...row, ...fields } : row)));
  return (
    <GlassCard variant="soft" style={styles.card}>
      <Text variant="caption" weight="bold" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {rows.map(({ key, label, amount }) => (
        <View key={key} style={styles.line}>
          <View style={styles.label}>
            <GlassInput
              accessibilityLabel={t('hr.payslipLineLabel')}
              placeholder={t('hr.payslipLineLabel')}
              textAlign="right"
              style={edged}
              value={label}
              onChangeText={(text) => change(key, { label: text })}
            />
          </View>
          <View style={styles.amount}>
            <GlassInput
              accessibilityLabel={t('hr.payslipLineAmount')}
              keyboardType="numeric"
              maxFontSizeMultiplier={1.2}
              placeholder="0"
              textAlign="right"
              style={styles.figure}
              value={amount}
              onChangeText={(text) => change(key, { amount: text })}
            />
          </View>
          <Press
            accessibilityLabel={t('hr.payslipLineRemove')}
            hitSlop={10}
            dim={0.6}
            onPress={() => setRows((now) => now.filter((row) => row.key !== key))}
          >
            <GlassIcon name="close-circle" size={22} color={GX.label2} />
          </Press>
        </View>
      ))}
      <Press
        accessibilityLabel={addLabel}
        dim={0.6}
        onPress={() => setRows((now) => [...now, newRow()])}
        style={styles.add}
      >
        <GlassIcon name="add-circle-outline" size={20} color={accent} />
        <Text variant="label" weight="semibold" style={{ color: accent }}>
          {addLabel}
        </Text>
      </Press>
    </GlassCard>
  );
}

const line = { flexDirection: 'row', alignItems: 'center', gap: 8 } as const;
const styles = StyleSheet.create({
  card: { gap: 10, padding: 14 },
  title: { textTransform: 'uppercase', color: GX.label2 },
  line,
  label: { flex: 1, minWidth: 0 },
  amount: { width: 116 },
  figure: { ...edged, fontVariant: ['tabular-nums'] },
  add: { ...line, minHeight: 44 },
});
