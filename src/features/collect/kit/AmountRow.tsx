import { useNav } from '@/core/feature/useNav';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { joinA11y } from '@/ui/text/joinA11y';

import type { AttentionView } from '../data/attentionView';
import { Amount, Meta, Title } from './captions';
import { Across, Grow } from './layout';

/** A card with a name, a line under it, and an amount at the end. */
export function AmountRow({
  title,
  meta,
  amount,
  path,
  danger = false,
}: Omit<AttentionView, 'danger'> & { danger?: boolean }) {
  const nav = useNav();
  return (
    <CardRow
      label={joinA11y(title, meta, amount ? fmt(amount) : null)}
      onPress={path ? () => nav.open(path) : undefined}
    >
      <Across>
        <Grow>
          <Title text={title} lines={1} />
          <Meta text={meta} ink={danger ? 'dangerInk' : 'secondary'} />
        </Grow>
        {amount ? <Amount value={amount} /> : null}
      </Across>
    </CardRow>
  );
}
