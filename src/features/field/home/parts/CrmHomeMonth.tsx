import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { bidiLTR, formatInt } from '@/ui/looks/glass/figures';
import { GX } from '@/ui/looks/glass/gx';
import { Ring } from '@/ui/looks/glass/Ring';
import { Text } from '@/ui/text/Text';

import { Hint, Label } from '../../kit/captions';
import { FileCard } from '../../kit/FileCard';
import { look } from '../../kit/look';
import { QueryNotice } from '../../kit/QueryNotice';
import { hasMonthlyVisitTarget, useMonthProgress } from '../../useMonthProgress';

function RingLegend({ label, done, target }: { label: string; done: number; target: number }) {
  return (
    <View style={[look.line, styles.legend]}>
      <Hint text={label} />
      <Label text={bidiLTR(target > 0 ? `${formatInt(done)}/${formatInt(target)}` : formatInt(done))} />
    </View>
  );
}

export function CrmHomeMonth() {
  const t = useT();
  const query = useMonthProgress();
  const month = query.data;
  if (month === null) return null;
  const done = month ? month.doctor_done + month.pharmacy_done : 0;
  const target = month && hasMonthlyVisitTarget(month) ? month.doctor_target + month.pharmacy_target : 0;
  return (
    <FileCard icon="calendar-outline" title={t('home.month')}>
      <QueryNotice query={query} />
      {month && (
        <View style={styles.row}>
          <Ring size={84} stroke={9} pct={target > 0 ? (done / target) * 100 : 0} color={GX.trust} track={GX.sep}>
            <Text fixed variant="heading" weight="bold" style={look.ink}>
              {formatInt(done)}
            </Text>
          </Ring>
          <View style={[look.grow, styles.lines]}>
            <RingLegend label={t('home.doctors')} done={month.doctor_done} target={month.doctor_target} />
            <RingLegend label={t('home.pharmacies')} done={month.pharmacy_done} target={month.pharmacy_target} />
            <Hint text={target > 0 ? t('roster.ofVisits', { done, target }) : t('home.noTarget')} />
          </View>
        </View>
      )}
    </FileCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  lines: { gap: 4 },
  legend: { justifyContent: 'space-between' },
});
