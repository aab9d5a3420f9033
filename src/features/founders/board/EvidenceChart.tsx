import { StyleSheet, View } from 'react-native';

import { CHART_DIRECTION } from '@/ui/chart/geometry';
import { Sparkline } from '@/ui/chart/Sparkline';
import { useWidth } from '@/ui/chart/useWidth';
import { pageInset } from '@/ui/dock/pageInset';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { shortDate } from '../copy/dates';
import { useBoardCopy } from '../copy/useBoardCopy';
import { Card } from '../kit/Card';
import { Lbl } from '../kit/FieldLabel';
import type { FoundersAlertDetail } from './alert';

const HEIGHT = 120;
const MARGIN = pageInset.paddingHorizontal + 14;

/** How it came to this. */
export function Chart({ a: { kind, evidence } }: { a: FoundersAlertDetail }) {
  const { t, lang } = useBoardCopy();
  const [width, onLayout] = useWidth(MARGIN);
  const { series } = evidence;
  if (series.length < 2) return null;
  return (
    <Card style={styles.card}>
      <Lbl text={t(`founders.chart_${kind}`)} />
      <View onLayout={onLayout} style={[CHART_DIRECTION, { height: HEIGHT }]}>
        <Sparkline
          withArea
          data={series.map(({ v }) => v)}
          width={width}
          height={HEIGHT}
          strokeWidth={2}
          stroke={tokens.textColors.primary}
        />
      </View>
      <View style={[CHART_DIRECTION, styles.dates]}>
        {[series[0], series.at(-1)].map((point, at) => (
          <Text key={at === 0 ? 'first' : 'last'} variant="caption" weight="regular" style={styles.date}>
            {shortDate(lang, point?.d) ?? ''}
          </Text>
        ))}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6, marginTop: 12 },
  dates: { flexDirection: 'row', justifyContent: 'space-between' },
  date: { fontSize: 11, color: tokens.textColors.tertiary },
});
