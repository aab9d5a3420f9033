import { isolateText } from '@/core/format/bidi';
import { compareStamps } from '@/core/format/compareStamps';
import { dateRange } from '@/core/format/days';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import type { PillTone } from '@/ui/theme/tones';

import type { ManagerTask, TasksData } from '../data/parseTasks';
import { type MineState, mineState, myRow } from './mineState';

export type TaskTab = 'mine' | 'given' | 'missed' | 'done';

export interface TaskRowVM {
  readonly key: string;
  readonly id: string;
  readonly text: string;
  readonly dates: string;
  readonly chip: PillRecord;
  readonly meta: string | null;
  /** It asks the employee to act. */
  readonly waiting: boolean;
  readonly a11y: string;
}

interface Standing extends Pick<TaskRowVM, 'chip' | 'meta' | 'waiting'> {
  readonly task: ManagerTask;
  /** The most urgent is 0; from `FINISHED` on nothing is left to do. */
  readonly rank: number;
  readonly missed: boolean;
}

const FINISHED = 2;

const OWN: Readonly<Record<MineState, { tone: PillTone; rank: number; waiting: boolean }>> = {
  sent_back: { tone: 'amber', rank: 0, waiting: true },
  missed: { tone: 'red', rank: 0, waiting: true },
  open: { tone: 'blue', rank: 1, waiting: true },
  done: { tone: 'stone', rank: 1, waiting: false },
  completed: { tone: 'green', rank: FINISHED, waiting: false },
  completed_late: { tone: 'amber', rank: FINISHED, waiting: false },
};

export const givenBy = ({ t, lang }: ViewContext, { by }: ManagerTask): string | null =>
  by && t('tasks.given_by', { name: run(by.name, lang) });

const mineRows = (ctx: ViewContext, assigned: readonly ManagerTask[], meId: string | null): Standing[] =>
  assigned.flatMap((task) => {
    const state = mineState(task, myRow(task, meId));
    if (!state) return [];
    const { tone, ...order } = OWN[state];
    const chip = { tone, label: ctx.t(`tasks.chip_${state}`) };
    return { ...order, task, chip, meta: givenBy(ctx, task), missed: state === 'missed' };
  });

function givenRow({ t }: ViewContext, task: ManagerTask): Standing {
  const total = task.people.length;
  const toReview = task.people.filter(({ status }) => status === 'done').length;
  const completed = task.people.filter(({ status }) => status === 'completed').length;
  const overdue = task.people.filter((entry) => entry.overdue).length;
  const meta = total > 0 ? t('tasks.progress', { done: completed, total }) : null;
  const row = (rank: number, tone: PillTone, label: string): Standing => {
    const missed = task.status === 'open' && toReview === 0 && overdue > 0;
    return { task, rank, meta, missed, chip: { tone, label }, waiting: rank === 0 };
  };
  if (task.status === 'cancelled') return row(3, 'stone', t('tasks.chip_cancelled'));
  if (toReview > 0) return row(0, 'amber', t('tasks.chip_to_review', { count: toReview }));
  if (total > 0 && completed === total) return row(FINISHED, 'green', t('tasks.chip_completed'));
  if (overdue > 0) return row(1, 'red', t('tasks.chip_missed_count', { count: overdue }));
  return row(1, 'blue', t('tasks.chip_open_count', { count: total - completed }));
}

const daysOf = ({ task }: Standing): string => task.ends_on + task.starts_on;
const nearestFirst = (a: Standing, b: Standing): number => compareStamps(daysOf(a), daysOf(b));
const sortRows = (rows: Standing[]) => rows.toSorted((a, b) => a.rank - b.rank || nearestFirst(a, b));
const isFinished = ({ rank }: Standing): boolean => rank >= FINISHED;
const isRunning = (row: Standing): boolean => !isFinished(row) && !row.missed;

/** A task that the employee both gave and has stands once, as its first row has it. */
function newestFirst(rows: readonly Standing[]): Standing[] {
  const byId = new Map<string, Standing>();
  for (const row of rows) if (!byId.has(row.task.id)) byId.set(row.task.id, row);
  return [...byId.values()].toSorted((a, b) => nearestFirst(b, a));
}

export function listVM(ctx: ViewContext, data: TasksData, meId: string | null) {
  const { t } = ctx;
  const own = mineRows(ctx, data.assigned, meId);
  const given = data.can_assign ? data.created.map((task) => givenRow(ctx, task)) : [];
  const shown = (rows: readonly Standing[], prefix = ''): TaskRowVM[] =>
    rows.map(({ task: { id, body, starts_on: from, ends_on: to }, chip, meta, waiting }) => {
      const [text, dates] = [isolateText(body), dateRange(t, from, to)];
      return { key: prefix + id, id, text, dates, chip, meta, waiting, a11y: joinA11y(text, dates, chip.label, meta) };
    });
  const both = [...given, ...own];
  const tabs: readonly TaskTab[] = data.can_assign ? ['mine', 'given', 'missed', 'done'] : ['mine', 'missed', 'done'];
  return {
    tabs: tabs.map((key) => ({ key, label: t(`tasks.tab_${key}`), empty: t(`tasks.empty_${key}`) })),
    firstTab: (given.some(({ waiting }) => waiting) ? 'given' : 'mine') as TaskTab,
    mine: shown(sortRows(own.filter(isRunning))),
    given: shown(sortRows(given.filter(isRunning))),
    missed: shown(newestFirst(both.filter(({ missed }) => missed)), 'missed-'),
    done: shown(newestFirst(both.filter(isFinished)), 'done-'),
    newTask: data.can_assign ? t('tasks.new_task') : null,
  };
}
