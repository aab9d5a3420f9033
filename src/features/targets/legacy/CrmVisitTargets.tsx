import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { hasMonthlyVisitTarget, type MonthProgress, useMonthProgress } from '@/features/field/useMonthProgress';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { bidiLTR, formatInt } from '@/ui/looks/glass/figures';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GX } from '@/ui/looks/glass/gx';
import { Ring } from '@/ui/looks/glass/Ring';
import { CrmOnly } from '@/ui/page/guard/CrmOnly';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';

/** The visits that a representative should make this month. */
export const CrmVisitTargets = (props: { isRep: boolean }) => (
  <CrmOnly>
    <VisitTargets {...props} />
  </CrmOnly>
);

function VisitTargets({ isRep }: { isRep: boolean }) {
  const t = useT();
  const { data, isLoading, isError } = useMonthProgress({ enabled: isRep });
  if (!isRep) return null;
  return (
    <View style={styles.section}>
      <Text variant="micro" weight="bold" accessibilityRole="header" style={styles.eyebrow}>
        {t('targets.visitsEyebrow')}
      </Text>
      {data && hasMonthlyVisitTarget(data) ? (
        <Progress month={data} />
      ) : (
        <GlassCard variant="soft" style={styles.message}>
          <PulseIcon name="flag" size={20} color={GX.label2} />
          <Text variant="label" style={isError ? styles.failed : styles.words}>
            {t(isLoading ? 'common.loading' : isError ? 'targets.loadError' : 'targets.noVisitsTarget')}
          </Text>
        </GlassCard>
      )}
    </View>
  );
}

function Progress({ month }: { month: MonthProgress }) {
  const t = useT();
  const { doctor_target, pharmacy_target, doctor_done, pharmacy_done } = month;
  const [target, done] = [doctor_target + pharmacy_target, doctor_done + pharmacy_done];
  const pct = target === 0 ? 0 : Math.min(100, Math.round((100 * done) / target));
  return (
    <GlassCard style={styles.card}>
      <Ring size={120} stroke={12} pct={pct} color={GX.red} track="rgba(227,6,19,0.12)">
        <Figure fixed size={28} color={GX.label}>
          {formatInt(done)}
        </Figure>
        <Text fixed variant="caption" style={styles.quiet}>
          {t('targets.ofN', { n: formatInt(target) })}
        </Text>
      </Ring>
      <View style={styles.legend}>
        <LegendRow color={GX.red} label={t('targets.doctors')} done={doctor_done} target={doctor_target} />
        <LegendRow color={GX.trust} label={t('targets.pharmacies')} done={pharmacy_done} target={pharmacy_target} />
        <Text variant="caption" style={styles.quiet}>
          {t('targets.visitsLeft', { n: formatInt(Math.max(0, target - done)) })}
        </Text>
      </View>
    </GlassCard>
  );
}

const LegendRow = ({ color, label, done, target }: { color: string; label: string; done: number; target: number }) => (
  <View style={styles.row}>
    <View style={[styles.dot, { backgroundColor: color }]} />
    <Text variant="label" weight="semibold" numberOfLines={1} style={styles.label}>
      {label}
    </Text>
    <Text variant="label" style={styles.quiet}>
      {bidiLTR(`${formatInt(done)}/${formatInt(target)}`)}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  section: { gap: 8 },
  eyebrow: { paddingHorizontal: 4, textTransform: 'uppercase', color: GX.redDeep },
  card: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16 },
  legend: { flex: 1, gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  label: { flex: 1, color: GX.label },
  quiet: { color: GX.label2 },
  message: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  words: { flex: 1, color: GX.label2 },
  failed: { flex: 1, color: GX.redDeep },
});
