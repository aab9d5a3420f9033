import { useState } from 'react';

import { createSendKey } from '@/core/feature/sendKey';
import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { localDateStr, localMidnight } from '../../base/localDays';
import { Err, Label } from '../../kit/captions';
import { ChoiceChips } from '../../kit/ChoiceChips';
import { failedLine } from '../../kit/failureText';
import { LabelledInput } from '../../kit/LabelledInput';
import { Sheet } from '../../kit/Sheet';
import { useSave } from '../../kit/useSave';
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
  const [t, save] = [useT(), useSave()];
  const [keys] = useState(createSendKey);
  const [text, setText] = useState('');
  const [kind, setKind] = useState<ClientTask['kind']>('action');
  const [days, setDays] = useState<number | null>(null);
  const [wasTried, setTried] = useState(false);
  const title = text.trim() || (kind === 'visit' ? t('tasks.client.visitTitle') : '');

  function confirm(): void {
    setTried(true);
    if (!title) return;
    const task = { clientId, title, kind, dueDate: days ? localDateStr(localMidnight(undefined, days)) : null };
    save.run(() => addTask({ ...task, clientUuid: keys.keyFor(task) }), onClose);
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
      <Err text={wasTried && !title ? t('tasks.client.needTitle') : failedLine(t, 'tasks.client.failed', save.error)} />
      <GlassCta icon="checkmark" label={t('tasks.client.save')} disabled={save.busy} onPress={confirm} />
    </>
  );
}
