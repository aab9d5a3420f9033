import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { unbroken } from '@/core/format/numbers';
import { Press } from '@/ui/button/Press';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { iqd } from '@/ui/looks/collect/collectText';
import { joinA11y } from '@/ui/text/joinA11y';

import type { AccountRow } from '../data/accountReads';
import { Meta, Title } from '../kit/captions';
import { Across } from '../kit/layout';
import { TEAL } from '../kit/RedBox';
import { RoundIcon } from '../kit/RoundIcon';
import { useCollect } from '../kit/useCollect';
import { collectVisitPath } from '../links';
import { distanceLabel, PIN_COLOR, pinTone } from './collectorHome';

interface Props {
  account: AccountRow;
  distance: number | null;
  planned: boolean;
  onPlan: () => void;
}

export function ClientRow({ account: { cust_acc, name, open_iqd, oldest_days }, distance, planned, onPlan }: Props) {
  const { ctx, t, nav } = useCollect();
  const away = distanceLabel(distance);
  const meta = joined(
    iqd(ctx, open_iqd),
    t('collect.oldest_days', { days: oldest_days }),
    away && isolate(unbroken(away)),
  );
  return (
    <CardRow>
      <Across>
        <View style={[styles.dot, { backgroundColor: PIN_COLOR[pinTone(oldest_days)] }]} />
        <Press
          accessibilityLabel={joinA11y(name, meta)}
          onPress={() => nav.open(collectVisitPath(cust_acc))}
          dim={0.6}
          style={styles.name}
        >
          <Title text={name} lines={1} />
          <Meta text={meta} />
        </Press>
        <RoundIcon
          icon={planned ? 'check' : 'plus'}
          tint={TEAL}
          label={t(planned ? 'collect.day_unplan' : 'collect.day_plan_add', { name })}
          onPress={onPlan}
        />
      </Across>
    </CardRow>
  );
}

const styles = StyleSheet.create({ dot: { width: 10, height: 10, borderRadius: 5 }, name: { flex: 1, gap: 2 } });
