import { useState } from 'react';
import { View } from 'react-native';
import { createStore, useStore } from 'zustand';

import { perOwner } from '@/core/feature/perOwner';
import { clock } from '@/platform/clock/clock';
import { GhostButton } from '@/ui/button/GhostButton';

import type { PoHome } from '../../data/account';
import { poWrites } from '../../data/poWrites';
import { usePoHome } from '../../data/session';
import { type PoTask, type PoTaskEvent, readMeta } from '../../data/task';
import { Chip, ChipChoice } from '../../kit/Chip';
import { DayField } from '../../kit/DayField';
import { ErrorText } from '../../kit/ErrorText';
import { box } from '../../kit/look';
import { NoteField } from '../../kit/NoteField';
import { Section } from '../../kit/Section';
import { usePoCtx } from '../../kit/usePoCtx';
import { dateText } from '../../model/dayMath';
import { buildUpdateBody, type Happened, HAPPENED_MAX_DAYS, happenedDate, isOpenStatus } from '../../model/tasks';
import { DateSheet } from './DateSheet';
import { useTaskEdits } from './useTaskEdits';

const COMMENT_MAX = 2000;

interface Draft {
  readonly comment: string;
  /** `from` is the date that it replaces. A newer read may have the new one already, after a lost answer. */
  readonly due: { readonly day: string; readonly reason: string; readonly from: string | null } | null;
  readonly happened: { readonly choice: Happened; readonly day: string | null };
}
const EMPTY: Draft = { comment: '', due: null, happened: { choice: 'today', day: null } };

/** By task. What is written about one stays until it is saved, also when its page is left while it is sent. */
const drafts = perOwner(() => createStore<Readonly<Record<string, Draft>>>(() => ({})));

/** What failed comes back into each field that has not been used since. */
const givenBack = (now: Draft, sent: Draft): Draft => ({
  comment: now.comment.trim() && sent.comment ? `${sent.comment}\n${now.comment}` : now.comment || sent.comment,
  due: now.due ?? sent.due,
  happened: now.happened === EMPTY.happened ? sent.happened : now.happened,
});

/** Stands in the timeline until the server's own comes. */
const temporaryEvent = (
  task: PoTask,
  body: NonNullable<ReturnType<typeof buildUpdateBody>>,
  date: string | null,
  home: PoHome | null,
): PoTaskEvent => ({
  id: `tmp-${clock.now()}`,
  event_type: body.comment ? 'comment' : 'due',
  text: body.comment ?? null,
  meta: readMeta({ old: body.due_date && task.due_date, new: body.due_date, reason: body.due_reason, date }),
  actor_name: home?.full_name ?? null,
  actor_name_ar: home?.full_name_ar ?? null,
  created_at: new Date(clock.now()).toISOString(),
});

export function UpdateBox({ task }: { task: PoTask }) {
  const { t, lang } = usePoCtx();
  const home = usePoHome();
  const { change, notice, isBusy } = useTaskEdits(task);
  const store = drafts();
  const draft = useStore(store, ({ [task.id]: kept = EMPTY }) => kept);
  const setDraft = (next: (now: Draft) => Draft) =>
    store.setState(({ [task.id]: now = EMPTY }) => ({ [task.id]: next(now) }));
  const set = (fields: Partial<Draft>) => setDraft((before) => ({ ...before, ...fields }));
  const [isDating, setIsDating] = useState(false);
  const { comment, due, happened } = draft;
  const body = buildUpdateBody(comment, due?.from ?? null, due?.day ?? null, due?.reason ?? '');
  const isReady =
    body !== null && comment.length <= COMMENT_MAX && (happened.choice !== 'pick' || happened.day !== null);

  async function sendUpdate(): Promise<void> {
    if (!body) return;
    const date = happenedDate(happened.choice, happened.day, clock.now());
    const patch = { kind: 'comment', event: temporaryEvent(task, body, date, home), dueDate: body.due_date } as const;
    const saving = change('comment', patch, poWrites.updateTask(task.id, { ...body, ...(date && { date }) }));
    if (!saving) return;
    setDraft(() => EMPTY);
    if (!(await saving)) setDraft((now) => givenBack(now, draft));
  }

  const days = (['today', 'yesterday', 'pick'] as const).map((key) => ({ key, label: t(`po.happened_${key}`) }));
  return (
    <Section>
      <NoteField
        label={t('po.update_label')}
        hint={t('po.update_hint')}
        value={comment}
        onChange={(text) => set({ comment: text })}
        max={COMMENT_MAX}
      />
      <ChipChoice
        label={t('po.happened_when')}
        items={days}
        value={happened.choice}
        onChange={(choice) => set({ happened: { ...happened, choice } })}
      />
      {happened.choice === 'pick' && (
        <DayField
          label={t('po.happened_when')}
          value={happened.day}
          from={-HAPPENED_MAX_DAYS}
          to={-1}
          onChange={(day) => set({ happened: { choice: 'pick', day } })}
        />
      )}
      {task.can_edit && isOpenStatus(task.status) && (
        <View style={box.wrap}>
          <Chip
            label={due ? t('po.new_date_is', { date: dateText(due.day, lang) }) : t('po.change_date')}
            selected={due !== null}
            onPress={() => (due ? set({ due: null }) : setIsDating(true))}
          />
        </View>
      )}
      <ErrorText text={notice} />
      <GhostButton
        icon="send"
        label={t('po.update_send')}
        disabled={!isReady || isBusy('comment')}
        onPress={() => void sendUpdate()}
      />
      <DateSheet
        visible={isDating}
        current={task.due_date}
        onClose={() => setIsDating(false)}
        onPick={(day, reason) => {
          set({ due: { day, reason, from: task.due_date } });
          setIsDating(false);
        }}
      />
    </Section>
  );
}
