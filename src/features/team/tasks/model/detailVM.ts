import { trimmedOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { run } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { PillTone } from '@/ui/theme/tones';

import type { ManagerTask, TaskPersonEntry } from '../data/parseTasks';
import { givenBy } from './listVM';
import { entryState, type MineState, mineState, myRow } from './mineState';

const FILE_LABELS = { pdf: 'tasks.file_pdf', excel: 'tasks.file_excel', image: 'tasks.photo_label' } as const;

const fileKind = (mime: string): keyof typeof FILE_LABELS =>
  mime.includes('pdf') ? 'pdf' : /spreadsheet|excel/.test(mime) ? 'excel' : 'image';
export const fileLabel = ({ t }: ViewContext, mime: string): string => t(FILE_LABELS[fileKind(mime)]);

function doneFiles(ctx: ViewContext, { files, photo_file_id: photo }: TaskPersonEntry) {
  const sent = files.length === 0 && photo ? [{ file_id: photo, mime: 'image/jpeg' }] : files;
  return sent.map(({ file_id: id, mime }) => ({ id, kind: fileKind(mime), label: fileLabel(ctx, mime) }));
}

const PERSON: Readonly<Record<MineState, readonly [TextKey, PillTone]>> = {
  completed_late: ['tasks.person_completed_late', 'amber'],
  completed: ['tasks.person_completed', 'green'],
  done: ['tasks.person_done', 'amber'],
  missed: ['tasks.person_failed', 'red'],
  sent_back: ['tasks.person_sent_back', 'amber'],
  open: ['tasks.person_open', 'stone'],
};

const STATE_LINES: Partial<Record<MineState, TextKey>> = {
  done: 'tasks.waiting_review_body',
  completed: 'tasks.completed_body',
  completed_late: 'tasks.completed_late_body',
};

function freeText(text: string | null): string | null {
  const words = trimmedOf(text);
  return words && isolateText(words);
}

function personVM(ctx: ViewContext, entry: TaskPersonEntry, task: ManagerTask) {
  const [label, tone] = PERSON[entryState(task, entry)];
  const note = freeText(entry.done_note);
  return {
    id: entry.person.id,
    name: run(entry.person.name, ctx.lang),
    chip: { label: ctx.t(label), tone },
    note: note && ctx.t('tasks.person_note', { note }),
    rejectNote: freeText(entry.reject_note),
    files: doneFiles(ctx, entry),
    canDecide: entry.status === 'done' && task.status === 'open',
  };
}

function mineVM(ctx: ViewContext, task: ManagerTask, meId: string | null) {
  const entry = myRow(task, meId);
  const state = mineState(task, entry);
  if (!entry || !state) return null;
  const failed = task.month_closed ? 'tasks.failed_body_closed' : 'tasks.failed_body';
  return {
    state,
    rejectNote: entry.status === 'open' ? freeText(entry.reject_note) : null,
    canMarkDone: entry.status === 'open',
    stateLine: tx(ctx, STATE_LINES[state]),
    failedLine: state === 'missed' ? ctx.t(failed) : null,
    warnedLine: entry.warned ? ctx.t('tasks.warned_note') : null,
  };
}

export function detailVM(ctx: ViewContext, task: ManagerTask, meId: string | null) {
  const { t } = ctx;
  const cancelled = task.status === 'cancelled';
  const manage = () => ({
    people: task.people.map((entry) => personVM(ctx, entry, task)),
    canEditDates: !cancelled && !task.month_closed,
    canCancel: !cancelled,
    deleteNote: t('tasks.delete_note'),
  });
  return {
    text: isolateText(task.body),
    dates: dateRange(t, task.starts_on, task.ends_on),
    by: givenBy(ctx, task),
    cancelledLine: cancelled ? t('tasks.cancelled_state') : null,
    monthClosedNote: task.month_closed ? t('tasks.month_closed_note') : null,
    mine: mineVM(ctx, task, meId),
    manage: task.can_manage ? manage() : null,
  };
}

export type TaskDetailVM = ReturnType<typeof detailVM>;
export type TaskPersonVM = ReturnType<typeof personVM>;
export type TaskFileVM = TaskPersonVM['files'][number];
