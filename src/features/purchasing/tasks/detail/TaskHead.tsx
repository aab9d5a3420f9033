import { View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Chevron } from '@/ui/list/Chevron';

import type { PoApproval } from '../../data/approval';
import type { PoOrderDetail } from '../../data/order';
import { poWrites } from '../../data/poWrites';
import type { PoTask } from '../../data/task';
import { Badge } from '../../kit/Badge';
import { ChipChoice } from '../../kit/Chip';
import { ErrorText } from '../../kit/ErrorText';
import { ListLine } from '../../kit/ListLine';
import { box } from '../../kit/look';
import { BrandMark } from '../../kit/Mark';
import { Meta, PoText } from '../../kit/PoText';
import { Section } from '../../kit/Section';
import { usePoCtx, usePoNav } from '../../kit/usePoCtx';
import { poApprovalPath, poInvoicePath, poOrderPath } from '../../links';
import { currencyText } from '../../model/approvals';
import { isolated } from '../../model/names';
import { orderTitleOf } from '../../model/orderWords';
import { isInvoiceStep, isOpenStatus, mayMarkDone, taskRowVM } from '../../model/tasks';
import { useTaskEdits } from './useTaskEdits';

interface Props {
  task: PoTask;
  order: PoOrderDetail | null;
  /** The approved payment of the task's installment, and the approval that the task waits for. */
  paid: PoApproval | null;
  approval: PoApproval | null;
}

function Actions({ task, approval }: Props) {
  const { t } = usePoCtx();
  const { open } = usePoNav();
  const { change, notice, isBusy } = useTaskEdits(task);
  const { id, po_id } = task;
  const setStatus = (status: string) =>
    void change('status', { kind: 'status', status }, poWrites.setStatus(id, status));
  const mayAct = task.can_act && !task.locked && isOpenStatus(task.status);
  const isLab = task.type === 'lab' || task.chain_step === 'lab';
  const results = (['passed', 'failed'] as const).map((key) => ({ key, label: t(`po.lab_${key}`) }));
  return (
    <>
      {isLab && mayAct && (
        <ChipChoice
          label={t('po.lab_result')}
          items={results}
          value={task.result}
          onChange={(result) =>
            result !== task.result && void change('result', { kind: 'result', result }, poWrites.setResult(id, result))
          }
        />
      )}
      <ErrorText text={notice} />
      {approval && (
        <PulseCta
          label={t(approval.can_decide ? 'po.decide' : 'po.see_approval')}
          onPress={() => open(poApprovalPath(approval.id))}
        />
      )}
      {mayAct && po_id && isInvoiceStep(task) && (
        <PulseCta label={t('po.inv_title')} onPress={() => open(poInvoicePath(po_id, task.installment_no ?? 1))} />
      )}
      {mayAct && mayMarkDone(task) && (
        <PulseCta
          decides
          icon="check"
          label={t('po.mark_done')}
          disabled={isBusy('status')}
          onPress={() => setStatus('done')}
        />
      )}
      {task.status === 'done' && mayMarkDone(task) && (
        <GhostButton
          decides
          icon="undo"
          label={t('po.reopen')}
          disabled={isBusy('status')}
          onPress={() => setStatus('open')}
        />
      )}
    </>
  );
}

export function TaskHead(props: Props) {
  const { task, order, paid } = props;
  const ctx = usePoCtx();
  const { t } = ctx;
  const { open } = usePoNav();
  const { title, meta, badge } = taskRowVM(ctx, task);
  const paidBy = paid && joined(isolated(paid.bank_name), currencyText(ctx, paid.currency));
  return (
    <Section>
      <PoText accessibilityRole="header" variant="heading">
        {title}
      </PoText>
      <Meta>{meta}</Meta>
      {(badge || paid || task.result) && (
        <View style={box.wrap}>
          {badge && <Badge {...badge} />}
          {task.result && (
            <Badge tone={task.result === 'passed' ? 'green' : 'red'} text={t(`po.ev_lab_${task.result}`)} />
          )}
          {paid && <Badge tone="green" text={t('po.pay_approved')} />}
          {paidBy && <Badge tone="blue" text={paidBy} />}
        </View>
      )}
      <PoText>{task.details && isolateText(task.details)}</PoText>
      {order && (
        <ListLine
          leading={<BrandMark of={order} />}
          title={orderTitleOf(ctx, order)}
          trailing={<Chevron />}
          onPress={() => open(poOrderPath(order.id))}
        />
      )}
      <Actions {...props} />
    </Section>
  );
}
