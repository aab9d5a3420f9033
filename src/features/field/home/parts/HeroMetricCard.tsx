/*
 * Shows a visit count in large type, its change in percent against the earlier count, and a small
 * line of visits by day with the earlier days for comparison. The figures all come from the
 * metrics passed in; the card reads nothing itself but the language and the window width.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Sparkline } from '@/ui/chart/Sparkline';
import { bidiLTR, formatInt } from '@/ui/looks/glass/figures';
import { Text } from '@/ui/text/Text';

import { Hint } from '../../kit/captions';
import { FileCard } from '../../kit/FileCard';
import { look } from '../../kit/look';
import { Tag } from '../../kit/Tag';
import type { Metrics } from '../data/useMetrics';
import { VIOLET } from './violet';

/**
 * The sign and the tone follow the rounded number: 120 visits after 100 give a green +20%, 90
 * after 120 a red -25%, and 1001 after 1000 round to a gray 0%. Minus signs come from the number
 * itself, so just the plus is added.
 */
function MetricPill({ change }: { change: number }) {
  const tone = change === 0 ? 'gray' : change > 0 ? 'green' : 'red';
  return <Tag tone={tone} label={bidiLTR(`${change > 0 ? '+' : ''}${change}%`)} />;
}

/** The visits of a range, beside those of as long a time before. */
export function HeroMetricCard({ metrics, period }: { metrics: Metrics; period: string }) {
  const t = useT();
  const { width } = useWindowDimensions();
  const { visits, previous_visits: before, by_day: trend, previous_by_day: compareTrend } = metrics;
  // The pill needs an earlier count above zero, as the change is a division by it. The line needs
  // two days at least to have a length. Its width is capped for wide windows: 390 gives 328, and
  // anything from 480 up gives 418.
  return (
    <FileCard title={t('home.visits')} end={<Hint text={period} />}>
      <View style={look.line}>
        <Text weight="bold" style={styles.value}>
          {formatInt(visits)}
        </Text>
        {before > 0 && <MetricPill change={Math.round((visits / before - 1) * 100)} />}
      </View>
      <Hint text={t('home.before', { n: formatInt(before) })} />
      {trend.length > 1 && (
        <Sparkline
          data={trend}
          compareData={compareTrend}
          width={Math.min(width, 480) - 62}
          height={56}
          stroke={VIOLET.accent}
          withDots={false}
        />
      )}
    </FileCard>
  );
}

const styles = StyleSheet.create({ value: { fontSize: 40, lineHeight: 52, color: VIOLET.deep } });
