/*
 * Reads the founders' board for today, keeps it in the query cache and takes an alert off it when
 * someone acts on it. The body passes through one tolerant parser, both when it comes from the
 * server and when it is taken from the cache. An action saves the cached body, puts a board
 * without the alert in its place, sends the write and puts the saved body back if the outcome is
 * not ok. The reading hook and the cache writes use the same key and path, and have to keep doing
 * so for the change to show.
 */
import { putRead } from '@/core/feature/cachedQuery';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { listOf, numberOf, recordOf, recordOrNull } from '@/core/feature/parse';
import { employeeTurn } from '@/core/feature/perOwner';
import { appApi } from '@/core/feature/roads';
import { dayParts } from '@/core/format/periods';
import { queryClient } from '@/core/storage/queryCache';

import { OF_TODAY, useLive } from '../data/get';
import { foundersKeys } from '../data/keys';
import { count, iso, type PerStore, perStore } from '../data/readers';
import { type FoundersTask, parseTask } from '../task-sheets/task';
import { actOnAlert, type AlertAction, type FoundersAlert, parseAlert } from './alert';

const API = '/founders/today';

export interface StoreDay {
  readonly iqd: number | null;
  readonly vs_avg_pct: number | null;
  readonly spark: readonly number[];
}

/**
 * Null stands for a figure that was not sent or could not be read, so a real 0 stays distinct from
 * it.
 */
export interface FoundersPulse {
  readonly sales_yesterday: PerStore<StoreDay>;
  readonly vendaro_orders_yesterday: number | null;
  readonly visits: { readonly done: number | null; readonly planned: number | null };
  readonly month_target_pct: number | null;
  /** The day that the sales belong to. */
  readonly sales_day: string | null;
  readonly sales_day_is_yesterday: boolean | null;
}

export interface FoundersToday {
  readonly pulse: FoundersPulse;
  readonly alerts: readonly FoundersAlert[];
  /**
   * An unknown number of open alerts stays null, while the other two fall back to 0.
   */
  readonly counts: { readonly hidden: number; readonly reminders: number; readonly open: number | null };
  readonly tasks_today: readonly FoundersTask[];
  readonly generated_at: string | null;
  readonly since_yesterday: { readonly new: number | null; readonly resolved: number | null } | null;
}

/**
 * Cannot fail as a whole: a missing or malformed pulse gives the same shape filled with nulls, so
 * a screen need not check for the object itself.
 */
function parsePulse(value: unknown): FoundersPulse {
  const pulse = recordOf(value);
  const [visits, day, isYesterday] = [
    recordOrNull(pulse['visits']),
    pulse['sales_day'],
    pulse['sales_day_is_yesterday'],
  ];
  return {
    sales_yesterday: perStore(pulse['sales_yesterday'], (store) => ({
      iqd: numberOf(store['iqd']),
      vs_avg_pct: numberOf(store['vs_avg_pct']),
      spark: listOf(store['spark'], numberOf),
    })),
    vendaro_orders_yesterday: numberOf(pulse['vendaro_orders_yesterday']),
    visits: { done: numberOf(visits?.['done']), planned: numberOf(visits?.['planned']) },
    month_target_pct: numberOf(pulse['month_target_pct']),
    sales_day: typeof day === 'string' && dayParts(day) ? day : null,
    sales_day_is_yesterday: typeof isYesterday === 'boolean' ? isYesterday : null,
  };
}

/** Also reads its own result: an act puts the board without its alert into the cache. */
export function parseToday(body: unknown): FoundersToday | null {
  const today = recordOrNull(body);
  // The list of alerts is the one thing the board cannot do without. Other parts fall back to
  // null, 0 or an empty list.
  if (!today || !Array.isArray(today['alerts'])) return null;
  const [counts, since] = [recordOf(today['counts']), recordOrNull(today['since_yesterday'])];
  return {
    pulse: parsePulse(today['pulse']),
    alerts: listOf(today['alerts'], parseAlert),
    counts: {
      hidden: count(counts['hidden']) ?? 0,
      reminders: count(counts['reminders']) ?? 0,
      open: count(counts['open']),
    },
    tasks_today: listOf(today['tasks_today'], parseTask),
    generated_at: iso(today['generated_at']),
    since_yesterday: since && { new: numberOf(since['new']), resolved: numberOf(since['resolved']) },
  };
}

export const useFoundersToday = () => useLive(foundersKeys.today, API, { parse: parseToday, ...OF_TODAY });

/** The board as it will be after the action. */
export function withoutAlert(today: FoundersToday, id: string, action: AlertAction): FoundersToday {
  const alerts = today.alerts.filter((alert) => alert.id !== id);
  // Returning the same object matters for the counts: an alert that is already gone must not lower
  // them a second time.
  if (alerts.length === today.alerts.length) return today;
  // Either action takes one from the open count, but only 'hide' adds to the hidden ones: hidden 1
  // and open 0 become 2 and 0 after a hide. The floor covers a count that lagged behind the list.
  const { hidden, open } = today.counts;
  return {
    ...today,
    alerts,
    counts: {
      ...today.counts,
      hidden: action === 'hide' ? hidden + 1 : hidden,
      open: open === null ? null : Math.max(0, open - 1),
    },
  };
}

const putBoard = (body: unknown) => putRead(foundersKeys.today, API, body, { copy: false });

/** The alert leaves the board before the server answers, and is back in its place if that fails. */
export function actOnBoard(id: string, action: 'done' | 'hide'): OnlineWrite {
  // The sending function is taken out so that it can be wrapped; the rest of the write is passed
  // on unchanged.
  const { via = appApi, ...write } = actOnAlert(id, action);
  return {
    ...write,
    async via(...sent) {
      // Remembered before the request, to tell afterwards whether the same employee is still
      // signed in.
      const turn = employeeTurn();
      // The untouched body is kept, not the parsed board, so that a failure restores exactly what
      // was there.
      const body = queryClient.getQueryData([...foundersKeys.today, API]);
      const board = parseToday(body);
      // Without a readable board in the cache there is nothing to change now and nothing to
      // restore later, but the write is still sent.
      if (board) putBoard(withoutAlert(board, id, action));
      const outcome = await via(...sent);
      // after a sign-out the emptied cache would take it for the next employee's, and store it
      if (board && outcome.kind !== 'ok' && turn === employeeTurn()) putBoard(body);
      return outcome;
    },
  };
}
