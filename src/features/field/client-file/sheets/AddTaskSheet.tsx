import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { localDateStr, localMidnight } from '../../base/localDays';
import { Err, Label } from '../../kit/captions';
import { ChoiceChips } from '../../kit/ChoiceChips';
import { LabelledInput } from '../../kit/LabelledInput';
import { Sheet } from '../../kit/Sheet';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { addTask, type ClientTask } from '../clientTasks';

interface Props {
  clientId: string;
  onClose: () => void;
}

const KINDS = ['action', 'visit'] as const;
const DUE_IN_DAYS = [null, 1, 3, 7] as const;

export const AddTaskSheet = ({ visible, ...form }: Props & { visible: boolean }) => (
  <Sheet visible={visible} onClose={form.onClose} title={useT()('tasks.client.add')}>
    <Form {...form} />
  </Sheet>
);

function Form({ clientId, onClose }: Props) {
  const t = useT();
  const write = useFieldWrite('tasks.client.failed');
  const [text, setText] = useState('');
  const [kind, setKind] = useState<ClientTask['kind']>('visit');
  const [days, setDays] = useState<number | null>(null);
  const title = text.trim() || (kind === 'visit' ? t('tasks.client.visitTitle') : '');

  async function confirm(): Promise<void> {
    if (!title) return write.refuse(t('tasks.client.needTitle'));
    const due = days ? localDateStr(localMidnight(undefined, days)) : null;
    const end = await write.send(addTask(clientId, { title, kind, due_date: due }));
    if (end?.kind === 'done') onClose();
  }
  return (
    <>
      <ChoiceChips
        label={t('tasks.client.kind')}
        choices={KINDS.map((each) => [each, t(`tasks.client.kind_${each}`)])}
        value={kind}
        onPick={setKind}
      />
      <LabelledInput inside label={t('tasks.client.what')} value={text} onChangeText={setText} maxLength={200} />
      <Label text={t('tasks.client.due')} />
      <ChoiceChips
        label={t('tasks.client.due')}
        choices={DUE_IN_DAYS.map((each) => [each, t(`tasks.client.due_${each ?? 'none'}`)])}
        value={days}
        onPick={setDays}
      />
      <Err text={write.notice} />
      <GlassCta icon="checkmark" label={t('tasks.client.save')} disabled={write.busy} onPress={() => void confirm()} />
    </>
  );
}
