import { isolate } from '@/core/format/bidi';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { Ring } from '@/ui/looks/glass/Ring';
import { Text } from '@/ui/text/Text';

import { Amount, Meta } from '../kit/captions';
import { Across, Grow } from '../kit/layout';
import { BRAND_RED } from '../kit/RedBox';
import { useCollect } from '../kit/useCollect';

/** How much of what could be collected this month has been. */
export function MonthRing({ collected, owed, clients }: { collected: number; owed: number; clients: number }) {
  const { t } = useCollect();
  const percent = collected + owed > 0 ? (collected * 100) / (collected + owed) : 0;
  return (
    <CardRow>
      <Across>
        <Ring size={84} stroke={9} pct={percent} color={BRAND_RED} track="rgba(23,24,27,0.08)">
          <Text fixed variant="body" weight="bold">
            {isolate(`${Math.round(percent)}%`)}
          </Text>
        </Ring>
        <Grow>
          <Meta text={t('collect.day_collected_month')} />
          <Amount big value={collected} />
          <Meta text={t('collect.day_owed', { amount: fmt(owed), n: clients })} />
        </Grow>
      </Across>
    </CardRow>
  );
}
