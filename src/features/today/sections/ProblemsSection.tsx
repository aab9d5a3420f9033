import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { problemLinks, shownProblem } from '../model/problem';
import { ConflictCard } from '../parts/ConflictCard';
import { FailedCard } from '../parts/FailedCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps, TodayView } from './sectionProps';

function Problem({ row, view: { ctx, links, act } }: { row: OutboxRow; view: TodayView }) {
  const { request, editRequest } = problemLinks(links, row);
  const vm = shownProblem(ctx, row, { request, editRequest });
  const dismiss = () => act.dismiss(row);
  const to = (path: string | null) => (path ? () => act.open(path) : undefined);
  if (vm.kind === 'conflict') return <ConflictCard vm={vm} onOk={dismiss} onView={to(request)} />;
  const correct = vm.primary?.action === 'view' ? request : editRequest;
  return <FailedCard vm={vm} cancel={ctx.t('common.cancel')} onDiscard={dismiss} onEdit={to(correct)} />;
}

export const ProblemsSection = ({ view }: SectionProps) =>
  // by the row: an open question must not move to the next one
  view.state.problems.map((row) => (
    <SectionFrame key={row.id}>
      <Problem row={row} view={view} />
    </SectionFrame>
  ));
