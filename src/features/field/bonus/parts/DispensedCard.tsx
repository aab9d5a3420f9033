import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { formatInt } from '@/ui/looks/glass/figures';
import { Text } from '@/ui/text/Text';

import { Hint } from '../../kit/captions';
import { failedLine } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { look } from '../../kit/look';
import { Tag } from '../../kit/Tag';
import { useDispensedThisMonth } from '../data/bonusReads';
import { LabelLine } from './LabelLine';

const SHOWN = 5;

/** The samples that visits of this month have left with clients. */
export function DispensedCard() {
  const t = useT();
  const { data, error } = useDispensedThisMonth();
  const items = data?.items.slice(0, SHOWN) ?? [];
  return (
    <FileCard>
      <View style={look.wrap}>
        <Text variant="heading" weight="bold" style={look.ink}>
          {data ? formatInt(data.totalUnits) : '—'}
        </Text>
        <View style={styles.words}>
          <Hint text={t('bonusApp.dispensedUnits')} />
        </View>
        <Tag tone="green" label={t('bonusApp.dispensedMonth')} />
      </View>
      <Hint text={!data && failedLine(t, 'fieldRead.failed', error)} />
      <Hint text={data && items.length === 0 && t('bonusApp.noDispensed')} />
      {items.length > 0 && (
        <View accessibilityLabel={t('bonusApp.topItems')}>
          <Hint text={t('bonusApp.topItems')} />
          {items.map(({ name, qty }) => (
            <LabelLine key={name} label={isolateText(name)} value={formatInt(qty)} />
          ))}
        </View>
      )}
    </FileCard>
  );
}

/** With large text the month goes below the words. */
const styles = StyleSheet.create({ words: { flex: 1, minWidth: 90 } });
