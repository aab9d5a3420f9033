import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';

import { isForbidden } from '../../clientbook/reorderReads';
import { useVisitsOrders } from '../../clientbook/vendaro';
import { Hint } from '../../kit/captions';
import { ChoiceChips } from '../../kit/ChoiceChips';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Waiting } from '../../kit/Notice';
import { TextLink } from '../../kit/TextLink';
import { type VisitsOrdersVM, visitsOrdersVM } from '../model/visitsOrders';
import type { CardProps } from './CardProps';

const FIRST = 4;
const CHART_HEIGHT = 60;

export function VisitsOrdersCard({ ctx, p, clientId }: CardProps) {
  const { t } = ctx;
  const [brand, setBrand] = useState<string | null>(null);
  const [showsAll, setShowsAll] = useState(false);
  const { data, error, isPlaceholderData } = useVisitsOrders(clientId, brand);
  if (isForbidden(error)) return null;
  const isPharmacy = p.kind === 'pharmacy';
  const { brands, periods, events } = visitsOrdersVM(ctx, data ?? {}, !isPharmacy);
  return (
    <FileCard icon="stats-chart-outline" title={t('clientProfile.vo.title')}>
      {(brands.length > 1 || brand !== null) && (
        <ChoiceChips
          label={t('clientProfile.vo.brand')}
          choices={[[null, t('common.all')], ...brands.map(({ id, name }) => [id, name] as const)]}
          value={brand}
          onPick={setBrand}
        />
      )}
      {!data && (error ? <Hint text={t('clientProfile.vo.failed')} /> : <Waiting />)}
      <Hint text={data && !isPlaceholderData && events.length === 0 && t('clientProfile.vo.none')} />
      {events.length > 0 && (
        <View style={[styles.shown, isPlaceholderData && look.dimmed]}>
          <Chart periods={periods} />
          <Hint text={t(isPharmacy ? 'clientProfile.vo.legend' : 'clientProfile.vo.legendLinked')} />
          {(showsAll ? events : events.slice(0, FIRST)).map((event, at) => (
            // oxlint-disable-next-line react/no-array-index-key -- events have no id
            <IconRow key={at} {...event} lines={1} />
          ))}
        </View>
      )}
      {events.length > FIRST && (
        <TextLink label={t('myDay.clients.more')} open={showsAll} onPress={() => setShowsAll(!showsAll)} />
      )}
    </FileCard>
  );
}

function Chart({ periods }: Pick<VisitsOrdersVM, 'periods'>) {
  const largest = Math.max(1, ...periods.map(({ value }) => value));
  return (
    <View style={styles.chart}>
      {periods.map(({ month, value, visits }) => (
        <View key={month} style={styles.column}>
          <View
            style={[styles.bar, { height: Math.max(2, (value / largest) * CHART_HEIGHT) }, value <= 0 && styles.none]}
          />
          <View style={[styles.dot, visits > 0 && styles.visited]} />
          <Text fixed variant="micro" style={look.soft}>
            {Number(month.slice(5)) || ''}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  shown: { gap: 8 },
  chart: { flexDirection: 'row', alignItems: 'flex-end', gap: 4 },
  column: { flex: 1, alignItems: 'center', gap: 3 },
  bar: { alignSelf: 'stretch', borderRadius: 3, backgroundColor: TONES.green.fg },
  none: { backgroundColor: TONES.gray.bg },
  dot: { width: 6, height: 6, borderRadius: 3 },
  visited: { backgroundColor: TONES.blue.fg },
});
