import { StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { formatWeekday } from '@/core/format/dates';
import { formatNumber, formatPercent } from '@/core/format/numbers';
import { CHART_DIRECTION } from '@/ui/chart/geometry';
import { Sparkline } from '@/ui/chart/Sparkline';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { figureCopy, storeCopy } from '../copy/amounts';
import { msg, text } from '../copy/copy';
import { useBoardCopy } from '../copy/useBoardCopy';
import { type Store, STORES } from '../data/readers';
import { Card } from '../kit/Card';
import { Lbl } from '../kit/FieldLabel';
import { StatCard, Two } from '../kit/StatCard';
import { inkOf } from '../kit/tones';
import type { FoundersPulse, StoreDay } from './today';

const MISSING = '—';

/** Yesterday in a few figures. */
export function Pulse({ pulse }: { pulse: FoundersPulse }) {
  const { t, lang } = useBoardCopy();
  const { sales_yesterday: sales, sales_day: day, visits, month_target_pct: target } = pulse;
  const number = (value: number | null) => (value === null ? MISSING : formatNumber(value, lang));
  const dayName = day && pulse.sales_day_is_yesterday === false ? formatWeekday(`${day}T12:00:00Z`, lang) : undefined;
  return (
    <View style={styles.column}>
      <Two>
        {STORES.map((store) => (
          <StoreCard key={store} store={store} day={sales[store]} dayName={dayName} />
        ))}
      </Two>
      <Card style={styles.figures}>
        <PulseFigure value={number(pulse.vendaro_orders_yesterday)} label={t('founders.pulse_orders')} />
        <PulseFigure
          value={number(visits.done)}
          of={visits.planned ? formatNumber(visits.planned, lang) : undefined}
          label={t('founders.pulse_visits')}
        />
        <PulseFigure
          value={target === null ? MISSING : formatPercent(Math.round(target), lang)}
          label={t('founders.pulse_target')}
        />
      </Card>
    </View>
  );
}

interface StoreProps {
  store: Store;
  day: StoreDay | undefined;
  /** When the last sales are older than yesterday's. */
  dayName: string | undefined;
}

function StoreCard({ store, day, dayName }: StoreProps) {
  const { r, lang } = useBoardCopy();
  const name = storeCopy(store);
  const change = day?.vs_avg_pct ?? null;
  const tone = (change ?? 0) < 0 ? 'down' : 'up';
  const pct = change === null ? null : formatPercent(Math.round(change), lang, { sign: 'always' });
  return (
    <StatCard
      size="mid"
      label={r(dayName ? msg('day_store', { day: dayName, store: name }) : msg('yesterday_store', { store: name }))}
      value={r(typeof day?.iqd === 'number' ? figureCopy(lang, day.iqd) : text(MISSING))}
      // a blank keeps both cards equally high
      sub={pct === null ? ' ' : r(msg('vs_avg', { pct }))}
      subTone={tone}
    >
      {day && day.spark.length > 1 && (
        <View style={[CHART_DIRECTION, styles.spark]}>
          <Sparkline
            data={day.spark}
            width={52}
            height={20}
            strokeWidth={1.6}
            stroke={inkOf(tone)}
            withEndDot={false}
          />
        </View>
      )}
    </StatCard>
  );
}

function PulseFigure({ value, of, label }: { value: string; of?: string; label: string }) {
  return (
    <View style={styles.figure}>
      <View style={[CHART_DIRECTION, styles.parts]}>
        <Text variant="heading" numberOfLines={1} style={styles.value}>
          {value}
        </Text>
        {of ? (
          <Text variant="caption" weight="regular" numberOfLines={1} style={styles.of}>
            {isolateNumber(`/${of}`)}
          </Text>
        ) : null}
      </View>
      <Lbl center text={label} />
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  column: { gap: 10 },
  spark: { marginTop: 4, alignSelf: 'flex-start' },
  figures: { flexDirection: 'row', gap: 8 },
  figure: { flex: 1, minWidth: 0, alignItems: 'center', gap: 2 },
  // "30/28" in Arabic too
  parts: { flexDirection: 'row', alignItems: 'baseline' },
  value: { color: textColors.primary, fontVariant: ['tabular-nums'] },
  of: { color: textColors.tertiary },
});
