import type { TextKey } from '@/core/lang/i18n';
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
  error: TextKey | null;
  onCollect: () => void;
  onEnd?: () => void;
}

export function VisitFooter({ total, n, collectedNow, error, onCollect, onEnd }: Props) {
  const { ctx, t } = useCollect();
  return (
    <Column>
      <Err of={error} />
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
