/*
 * Shows the form for a new task and sends it. The sheet hands a prefill to TaskForm, which holds
 * all the answers in one object and changes them by parts. The list of assignees loads meanwhile,
 * and once it is there a proposed person may be put into the form. Choosing a day swaps the form
 * for a calendar and back, and taskBody decides both whether the button works and what is sent.
 */
import { useState } from 'react';

import { useNow } from '@/core/feature/useNow';
import { baghdadDay } from '@/core/format/days';
import { clock } from '@/platform/clock/clock';
import { TextArea } from '@/ui/form/TextArea';

import { shortDate } from '../copy/dates';
import { useBoardCopy } from '../copy/useBoardCopy';
import { DUE_CHIPS, type DueChip, dueDateFor } from '../data/due';
import { useFoundersWrite } from '../data/foundersWrite';
import { Chips } from '../kit/Chips';
import { FieldLabel } from '../kit/FieldLabel';
import { Quiet } from '../kit/Quiet';
import { Segmented } from '../kit/Segmented';
import { SwitchRow } from '../kit/SwitchRow';
import { DayPicker } from './DayPicker';
import { FormBody } from './FormBody';
import { FormSheet, type FormTools } from './FormSheet';
import { createTask, firstForm, type NewTask, proposalFor, taskBody, type TaskPrefill } from './newTask';
import { useAssignees } from './people';
import { PersonPicker } from './PersonPicker';
import { ASSIGNEE_KINDS } from './task';

/**
 * The field below stops one short of this, at 299 characters.
 */
const MAX_TITLE = 300;

interface Props {
  /** Null while the sheet is closed. */
  prefill: TaskPrefill | null;
  /**
   * Called when the sheet is dismissed and also after a task has been created.
   */
  onClose: () => void;
}

/** Gives somebody a task. */
export function NewTaskSheet({ prefill, onClose }: Props) {
  const { t } = useBoardCopy();
  // The key is the prefill's content. Another prefill mounts a new form, while an equal one in a
  // new object keeps what has been typed.
  return (
    <FormSheet target={prefill} title={t('founders.new_task')} onClose={onClose}>
      {(begun, tools) => <TaskForm key={JSON.stringify(begun)} prefill={begun} tools={tools} onDone={onClose} />}
    </FormSheet>
  );
}

interface FormProps {
  prefill: TaskPrefill;
  /**
   * The calendar switch lives in FormSheet, so that going back can close the calendar before it
   * closes the sheet.
   */
  tools: FormTools;
  onDone: () => void;
}

function TaskForm({ prefill, tools: { picksDay, setPicksDay }, onDone }: FormProps) {
  const { t, lang } = useBoardCopy();
  const now = useNow();
  const write = useFoundersWrite();
  // The first form is made only on mounting; a later prefill takes effect through the key above.
  const [form, setForm] = useState(() => firstForm(prefill));
  // Merges into the latest form, not the one of this render, so two changes in a row do not undo
  // each other.
  const change = (part: Partial<NewTask>) => setForm((old) => ({ ...old, ...part }));
  const assignee = useAssignee(prefill, change);

  async function submit(): Promise<void> {
    // Built again with the time of the press, since "now" dates from the last render and the body
    // may depend on the time.
    const body = taskBody(form, prefill, clock.now());
    // The sheet closes only when the write is done. After any other result the form stays with its
    // answers, and FormBody shows the notice if the write has one.
    if (body && (await write.send(createTask(body)))?.kind === 'done') onDone();
  }
  function chooseDue(due: DueChip): void {
    // Goes in before the calendar opens. Leaving the calendar without a day therefore keeps 'pick'
    // chosen, with pickedDay as it was.
    change({ due });
    if (due === 'pick') setPicksDay(true);
  }

  // This return must stay below all the hooks, or their order would change when the calendar
  // opens. The answers live in this component, so they outlast the swap.
  if (picksDay) {
    return (
      <DayPicker
        title={t('founders.due_day')}
        value={form.pickedDay}
        minimum={baghdadDay(now)}
        onPick={(pickedDay) => {
          // Stores the day and then brings the form back, where the line under the chips shows it.
          change({ pickedDay });
          setPicksDay(false);
        }}
      />
    );
  }
  // Without a day the line below says so in place of a date; a day that shortDate cannot write is
  // shown as it is.
  const due = dueDateFor(form.due, now, form.pickedDay);
  // The button is off as long as taskBody gives nothing, the same test that submit makes before
  // sending.
  return (
    <FormBody
      title={t('founders.new_task')}
      write={write}
      submit={t('founders.task_create')}
      disabled={!taskBody(form, prefill, now)}
      onSubmit={() => void submit()}
    >
      <FieldLabel text={t('founders.task_title')} />
      <TextArea
        label={t('founders.task_title')}
        value={form.title}
        maxLength={MAX_TITLE - 1}
        onChange={(title) => change({ title })}
      />
      <FieldLabel text={t('founders.task_for')} />
      <Segmented
        role="radio"
        options={ASSIGNEE_KINDS.map((key) => ({ key, label: t(`founders.kind_${key}`) }))}
        value={form.kind}
        onChange={(kind) => change({ kind })}
      />
      {form.kind === 'person' && (
        <>
          {assignee.isUnknown && !form.person && <Quiet text={t('founders.assignee_unknown')} />}
          <PersonPicker {...assignee.picker} value={form.person} />
        </>
      )}
      {form.kind === 'brand_team' && (
        <Chips
          options={(assignee.picker.read.data?.brands ?? []).map(({ id, name }) => ({ key: id, label: name }))}
          value={form.brand}
          onChange={(brand) => change({ brand })}
        />
      )}
      <FieldLabel text={t('founders.task_due')} />
      <Chips
        options={DUE_CHIPS.map((key) => ({ key, label: t(`founders.due_${key}`) }))}
        value={form.due}
        onChange={chooseDue}
      />
      <Quiet text={due ? t('founders.due_on', { date: shortDate(lang, due) ?? due }) : t('founders.remind_no_day')} />
      <SwitchRow
        label={t('founders.push_reminder')}
        hint={t('founders.push_reminder_hint')}
        value={form.pushReminder}
        onChange={(pushReminder) => change({ pushReminder })}
      />
      <SwitchRow
        label={t('founders.owner_summary')}
        value={form.ownerSummary}
        onChange={(ownerSummary) => change({ ownerSummary })}
      />
    </FormBody>
  );
}

/** Who can be chosen, and once they are known the one whom the task begins with. */
function useAssignee(prefill: TaskPrefill, change: (part: Partial<NewTask>) => void) {
  const read = useAssignees();
  // Marks that the proposal has had its one chance, whether or not there was one.
  const [isProposed, setIsProposed] = useState(false);
  const [isUnknown, setIsUnknown] = useState(false);
  const [open, setOpen] = useState(false);
  // Sets state while rendering, which React allows for the component's own state and answers with
  // a new render at once. The flag must be set here, or every render would propose again without
  // end. It also keeps data loaded later from overwriting a person chosen by hand.
  if (read.data && !isProposed) {
    setIsProposed(true);
    const proposal = proposalFor(prefill, read.data);
    if (proposal) {
      change({ kind: 'person', person: proposal.person });
      // The note about an unknown assignee also needs form.person to be empty, so it goes away
      // once somebody is picked, though this flag stays.
      setIsUnknown(proposal.isUnknown);
      setOpen(proposal.mustChoose);
    }
  }
  // Spread into PersonPicker as a whole; its "read" also supplies the brands for the chips of a
  // brand team.
  const picker = {
    read,
    open,
    onOpen: () => setOpen(true),
    // Choosing a person also folds the list.
    onPick(person: NonNullable<NewTask['person']>) {
      change({ person });
      setOpen(false);
    },
  };
  return { isUnknown, picker };
}
