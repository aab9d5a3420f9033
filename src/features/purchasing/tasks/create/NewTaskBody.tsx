import { useState } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { PulseCta } from '@/ui/button/PulseCta';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';

import { createRefusalText } from '../../data/failure';
import { createdTask, poWrites } from '../../data/poWrites';
import { usePoHome } from '../../data/session';
import { type AddedFile, AddFileSheet } from '../../files/AddFileSheet';
import { Chip, ChipChoice } from '../../kit/Chip';
import { DayField } from '../../kit/DayField';
import { ErrorText } from '../../kit/ErrorText';
import { box } from '../../kit/look';
import { Meta } from '../../kit/PoText';
import { usePoCtx } from '../../kit/usePoCtx';
import { usePoWrite } from '../../kit/usePoWrite';
import { poTaskPath } from '../../links';
import { dateText } from '../../model/dayMath';
import { buildNewTaskBody, DUE_CHOICES, dueFor, type NewTaskForm } from '../../model/tasks';
import { TaskChoices } from './TaskChoices';

const TITLE_MAX = 200;
const BLANK: NewTaskForm = {
  title: '',
  who: { kind: 'me' },
  when: 'this_week',
  picked: null,
  remind: 'none',
  helperIds: [],
  followerIds: [],
  brandId: null,
  poId: null,
  startedOn: null,
};

interface Props {
  preset?: string;
  /** With the page of the new task. */
  onCreated: (path: string) => void;
}

export function NewTaskBody({ preset, onCreated }: Props) {
  const { t, lang, now } = usePoCtx();
  const { busy, notice, send } = usePoWrite(createRefusalText);
  const [form, setForm] = useState({ ...BLANK, poId: preset ?? null });
  const set = (change: Partial<NewTaskForm>) => setForm((before) => ({ ...before, ...change }));
  const [added, setAdded] = useState<AddedFile | null>(null);
  const [isAdding, setIsAdding] = useState(false);
  const [hasStarted, setHasStarted] = useState(false);
  const [isDone, setIsDone] = useState(false);
  const body = buildNewTaskBody(hasStarted ? form : { ...form, startedOn: null }, usePoHome()?.user_id ?? null, now);
  const isTooLong = form.title.length > TITLE_MAX;

  async function create(): Promise<void> {
    const end = body && (await send(poWrites.createTask(body)));
    // the same task of a form that was closed before anybody knew that it had arrived: its file never left the phone
    const isThere = end?.kind === 'done' || (added !== null && end?.kind === 'earlier' && end.isSame);
    const id = isThere ? createdTask(end.answer) : null;
    if (!id) return;
    setIsDone(true);
    const file =
      added && poWrites.upload({ entityType: 'task', entityId: id }, added.file, added.docType, added.subtype);
    const isWhole = !file || (await send(file))?.kind === 'done';
    // a file that failed does not undo the task: its page tells of it
    onCreated(isWhole ? poTaskPath(id) : `${poTaskPath(id)}?file=failed`);
  }

  return (
    <>
      <FormField label={t('po.nt_what')} error={isTooLong ? t('po.too_long', { max: TITLE_MAX }) : null}>
        <TextLine
          label={t('po.nt_what')}
          value={form.title}
          onChange={(title) => set({ title })}
          maxLength={TITLE_MAX}
        />
      </FormField>
      <FormField label={t('po.nt_when')}>
        <ChipChoice
          label={t('po.nt_when')}
          items={DUE_CHOICES.map((key) => ({ key, label: t(`po.nt_${key}`) }))}
          value={form.when}
          onChange={(when) => set({ when })}
        />
      </FormField>
      {form.when === 'pick' ? (
        <DayField label={t('po.nt_day')} value={form.picked} from={0} onChange={(picked) => set({ picked })} />
      ) : (
        <Meta>{t('po.due', { date: dateText(dueFor(form.when, now, null), lang) })}</Meta>
      )}
      <TaskChoices form={form} set={set} preset={preset} />
      <View style={box.wrap}>
        <Chip label={t('po.nt_started')} selected={hasStarted} onPress={() => setHasStarted(!hasStarted)} />
        <Chip
          label={added ? t('po.nt_remove_file', { name: isolate(added.file.name) }) : t('po.nt_attach')}
          selected={added !== null}
          onPress={() => (added ? setAdded(null) : setIsAdding(true))}
        />
      </View>
      {hasStarted && (
        <DayField
          label={t('po.nt_started_on')}
          value={form.startedOn}
          to={-1}
          onChange={(startedOn) => set({ startedOn })}
        />
      )}
      <ErrorText text={notice} />
      <PulseCta
        label={t('po.nt_create')}
        busy={busy}
        disabled={!body || isTooLong || isDone}
        onPress={() => void create()}
      />
      <AddFileSheet
        visible={isAdding}
        onClose={() => setIsAdding(false)}
        where={t('po.nt_file_where')}
        submitKey="po.nt_attach_it"
        onSubmit={setAdded}
      />
    </>
  );
}
