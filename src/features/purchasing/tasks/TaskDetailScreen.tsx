import { View } from 'react-native';

import { isolateText } from '@/core/format/bidi';

import { poApi } from '../data/poApi';
import type { PoTaskEvent } from '../data/task';
import { usePoRead } from '../data/usePoRead';
import { FilesBlock } from '../files/FilesBlock';
import { Alert } from '../kit/Alert';
import { PoFrame } from '../kit/PoFrame';
import { Meta, PoText } from '../kit/PoText';
import { QuietLine, Section } from '../kit/Section';
import { usePoCtx } from '../kit/usePoCtx';
import { taskTimeline } from '../model/taskEvents';
import { taskRowVM } from '../model/tasks';
import { taskKey } from '../reads/editTask';
import { orNull } from '../reads/lists';
import { RegistrationStages } from '../registration/RegistrationStages';
import { PeopleCard } from './detail/PeopleCard';
import { TaskHead } from './detail/TaskHead';
import { UpdateBox } from './detail/UpdateBox';

async function loadTask(id: string) {
  const task = await poApi.task(id);
  if (!task) return null;
  const { po_id: poId, type } = task;
  const isPayment = type === 'payment' || task.chain_step?.startsWith('pay_');
  const [order, chain, pending] = await Promise.all([
    poId ? orNull(poApi.order(poId)) : null,
    poId && isPayment ? orNull(poApi.chain(poId)) : null,
    poId && type === 'approval' ? orNull(poApi.approvals('pending', poId)) : null,
  ]);
  const paid = chain?.approvals.find(
    ({ kind, status, installment_no: n }) => kind === 'payment' && status === 'approved' && n === task.installment_no,
  );
  return { task, order, paid: paid ?? null, approval: pending?.find(({ task_id }) => task_id === id) ?? null };
}

function Timeline({ events }: { events: readonly PoTaskEvent[] }) {
  const ctx = usePoCtx();
  const rows = taskTimeline(ctx, events);
  if (rows.length === 0) return null;
  return (
    <Section title={ctx.t('po.timeline')}>
      {rows.map(({ id, isComment, text, note, meta }) => (
        <View key={id}>
          <PoText variant={isComment ? 'body' : 'label'} ink={isComment ? 'primary' : 'secondary'}>
            {text}
          </PoText>
          <Meta>{note && isolateText(note)}</Meta>
          <Meta variant="caption" ink="tertiary">
            {meta}
          </Meta>
        </View>
      ))}
    </Section>
  );
}

/** `file` is "failed" when the task was just made and its file did not go up. */
export function TaskDetailScreen({ id = '', file }: { id?: string; file?: string }) {
  const ctx = usePoCtx();
  const { t } = ctx;
  const read = usePoRead(() => loadTask(id), taskKey(id));
  const { data } = read;
  return (
    <PoFrame title={t('po.task_word')} read={read}>
      {data ? (
        <>
          {file === 'failed' && data.task.documents.length === 0 && <Alert tone="red" text={t('po.nt_file_failed')} />}
          <TaskHead {...data} />
          {data.task.reg_stage && <RegistrationStages task={data.task} />}
          <PeopleCard task={data.task} />
          {data.task.can_comment && <UpdateBox task={data.task} />}
          <Timeline events={data.task.events} />
          <FilesBlock
            target={{ entityType: 'task', entityId: id }}
            files={data.task.documents}
            where={taskRowVM(ctx, data.task).title}
          />
        </>
      ) : (
        <QuietLine text={t('po.couldnt_load')} />
      )}
    </PoFrame>
  );
}
