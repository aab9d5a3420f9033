import { isolate } from '@/core/format/bidi';
import { AgingBar } from '@/ui/looks/collect/AgingBar';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { iqd } from '@/ui/looks/collect/collectText';
import { Pill } from '@/ui/looks/collect/Pill';
import { Text } from '@/ui/text/Text';

import type { AccountRow } from '../data/accountReads';
import { daysPill } from '../data/daysPill';
import { collectAccountPath } from '../links';
import { Meta, Title } from './captions';
import { ExpiryPill, VendaroHolds } from './expiryPills';
import { Across, AtEnd, Grow, Wrap } from './layout';
import { toneIn, useCollect } from './useCollect';

const RATING_TONE = { slow: 'amber', problem: 'red', blacklist: 'red' } as const;
const DAYS_TEXT = {
  inv_past: 'collect.acc_overdue_days',
  inv_last_day_today: 'collect.inv_last_day_today',
  inv_days_left: 'collect.acc_days_left',
} as const;

/** Says nothing of a customer who is new or pays well. */
export function RatingPill({ level }: { level: string | null | undefined }) {
  const { word } = useCollect();
  return level && level !== 'new' && level !== 'good' ? (
    <Pill tone={toneIn(RATING_TONE, level)} text={word('collect.rating_', level)} />
  ) : null;
}

export function AccountCard({ row }: { row: AccountRow }) {
  const { ctx, t, nav } = useCollect();
  const pill = daysPill(row.min_days_left);
  return (
    <CardRow onPress={() => nav.open(collectAccountPath(row.cust_acc))}>
      <Across>
        <Grow>
          <Title text={row.name} lines={1} />
          <Meta text={row.province && isolate(row.province)} lines={1} />
        </Grow>
        <AtEnd>
          <Text variant="body" weight="bold">
            {iqd(ctx, row.open_iqd)}
          </Text>
          <Meta text={t('collect.acc_invoices', { count: row.count })} />
        </AtEnd>
      </Across>
      <AgingBar row={row} />
      <Wrap>
        {row.count > 0 && pill && <Pill tone={pill.tone} text={t(DAYS_TEXT[pill.key], { days: pill.days })} />}
        <RatingPill level={row.rating} />
        <ExpiryPill level={row.expiry?.level} />
        <VendaroHolds qty={row.expiry?.vendaro_qty} />
      </Wrap>
    </CardRow>
  );
}
