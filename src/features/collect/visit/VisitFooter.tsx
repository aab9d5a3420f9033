import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { iqd } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';

import { Err } from '../kit/captions';
import { Across, Column, Grow } from '../kit/layout';
import { useCollect } from '../kit/useCollect';

interface Props {
  total: number;
  n: number;
  collectedNow: number;
  isUnsure: boolean;
  onCollect: () => void;
  onEnd?: () => void;
}

export function VisitFooter({ total, n, collectedNow, isUnsure, onCollect, onEnd }: Props) {
  const { ctx, t } = useCollect();
  return (
    <Column>
      <Err of={isUnsure ? 'collect.visit_unsure' : null} />
      {collectedNow > 0 && <KV k={t('collect.visit_collected_now')} v={iqd(ctx, collectedNow)} />}
      {n > 0 && <KV k={t('collect.acc_invoices', { count: n })} v={iqd(ctx, total)} strong />}
      <Across>
        <Grow>
          <PulseCta icon="cash" label={t('collect.visit_collect')} disabled={n === 0} onPress={onCollect} />
        </Grow>
        {onEnd && <GhostButton label={t('collect.visit_end')} onPress={onEnd} />}
      </Across>
    </Column>
  );
}
