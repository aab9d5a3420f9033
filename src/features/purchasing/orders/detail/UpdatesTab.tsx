/*
 * Shows the approvals of an order and below them its tasks. Pressing an approval leads to its own
 * screen, while marking a task done is passed up through onDone to the order screen.
 */
import type { PoApproval } from '../../data/approval';
import type { PoTask } from '../../data/task';
import { ListLine } from '../../kit/ListLine';
import { Meta } from '../../kit/PoText';
import { Section } from '../../kit/Section';
import { TaskRow } from '../../kit/TaskRow';
import { usePoCtx, usePoNav } from '../../kit/usePoCtx';
import { poApprovalPath } from '../../links';
import { approvalBadge, approvalKind, decisionLine } from '../../model/approvals';

/**
 * Approvals have no null: the caller turns an unread chain into an empty list, and that section is
 * then left out.
 */
interface Props {
  approvals: readonly PoApproval[];
  /** Null when they could not be read. */
  tasks: readonly PoTask[] | null;
  onDone: (task: PoTask) => void;
}

export function UpdatesTab({ approvals, tasks, onDone }: Props) {
  const ctx = usePoCtx();
  const { t } = ctx;
  const { open } = usePoNav();
  // An approval opens only while it is pending and this user may decide it; the others are plain
  // lines. Without an installment number the title uses 1. The tasks section is always drawn, and
  // tells an unread list from an empty one.
  return (
    <>
      {approvals.length > 0 && (
        <Section title={t('po.approvals')}>
          {approvals.map((each) => (
            <ListLine
              key={each.id}
              title={t(`po.ap_kind_${approvalKind(each.kind)}`, { n: each.installment_no ?? 1 })}
              sub={decisionLine(ctx, each)}
              badge={approvalBadge(ctx, each)}
              onPress={each.status === 'pending' && each.can_decide ? () => open(poApprovalPath(each.id)) : undefined}
            />
          ))}
        </Section>
      )}
      <Section title={t('po.tasks_word')}>
        {!tasks?.length && <Meta>{t(tasks ? 'po.no_tasks_here' : 'po.couldnt_load')}</Meta>}
        {tasks?.map((task) => (
          <TaskRow key={task.id} task={task} onDone={onDone} />
        ))}
      </Section>
    </>
  );
}
