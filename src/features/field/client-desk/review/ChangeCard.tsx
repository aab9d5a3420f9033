import { View } from 'react-native';

import { oneOf, textOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';

import type { ClientChangeRequest } from '../../clientbook/clientChanges';
import { Hint } from '../../kit/captions';
import { look } from '../../kit/look';
import { Tag } from '../../kit/Tag';
import { quoted } from '../model/changeWords';
import { ChangeTable } from './ChangeTable';
import { ReviewCard } from './ReviewCard';

const TONES = { pending: 'amber', approved: 'green', rejected: 'red', closed: 'gray' } as const;

/** One of the employee's own requests, and what became of it. */
export function ChangeCard({ ctx, c }: { ctx: ViewContext; c: ClientChangeRequest }) {
  const status = oneOf(c.status, ['pending', 'approved', 'rejected']) ?? 'closed';
  return (
    <ReviewCard
      ctx={ctx}
      kind={textOf(c.client?.['kind'])}
      name={c.client_name}
      clientId={c.client_id}
      at={c.created_at}
    >
      <ChangeTable ctx={ctx} c={c} />
      <View style={look.wrap}>
        <Tag tone={TONES[status]} label={ctx.t(`clientChange.status_${status}`)} />
        <Hint text={joined(c.decided_by && isolateText(c.decided_by), quoted(c.decision_reason))} />
      </View>
    </ReviewCard>
  );
}
