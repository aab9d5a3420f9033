import { joined } from '@/core/format/joined';

import type { PoTodayApproval } from '../../data/today';
import { ListLine } from '../../kit/ListLine';
import { BrandMark } from '../../kit/Mark';
import { Section } from '../../kit/Section';
import { usePoCtx, usePoNav } from '../../kit/usePoCtx';
import { poApprovalPath } from '../../links';
import { approvalTitle, sinceText } from '../../model/approvals';
import { isolated } from '../../model/names';
import { dollars } from '../../model/orderWords';
import type { BadgeTone } from '../../model/tone';

const READINESS_TONES = { ready: 'green', review: 'amber', blocked: 'red' } as const;

export function ApprovalsCard({
  approvals,
  ...card
}: {
  title: string;
  tone?: BadgeTone;
  approvals: readonly PoTodayApproval[];
}) {
  const ctx = usePoCtx();
  const { open } = usePoNav();
  if (approvals.length === 0) return null;
  return (
    <Section {...card} count={approvals.length}>
      {approvals.map((each) => (
        <ListLine
          key={each.id}
          leading={<BrandMark of={each} />}
          title={approvalTitle(ctx, each)}
          sub={joined(
            dollars(ctx, each.amount),
            sinceText(ctx, each.requested_at),
            ...each[`blockers_${ctx.lang}`].map(isolated),
          )}
          badge={{ tone: READINESS_TONES[each.state], text: ctx.t(`po.ready_${each.state}`) }}
          onPress={() => open(poApprovalPath(each.id))}
        />
      ))}
    </Section>
  );
}
