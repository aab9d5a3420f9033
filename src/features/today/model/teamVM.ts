/*
 * Turns the status of a team into what is shown of it: faces, who is away today, and the days
 * ahead with clashes in cover. `myTeamVM` drops the days that are over, makes a cell of each day
 * left, and takes the first cell to tell whether today is in the week at all. `cmTeamVM` starts
 * from that result, keeps its counts, clash and people away, and adds a line on pace. Nothing is
 * kept between calls; the current day comes from the context.
 */
import { baghdadDay, weekdayName, weekdayOf, weekdayShort } from '@/core/format/days';
import { initials, run } from '@/core/format/names';
import { currentPeriod, dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import type { TeamDay, TeamStatus } from './performance';

export interface OffTodayVM {
  readonly label: string;
  readonly date: string;
  readonly people: readonly { readonly id: string; readonly name: string }[];
  readonly more: number;
  /** Names all of them. */
  readonly a11y: string;
}

export interface TeamDayCell {
  readonly date: string;
  readonly short: string;
  readonly day: number;
  readonly isToday: boolean;
  readonly onLeave: number;
  readonly clash: boolean;
  readonly a11y: string;
}

/**
 * With a team but no days left, `counts`, `off` and `clash` are null and `days` is empty, while
 * the faces stay.
 */
export interface MyTeamVM {
  readonly header: string;
  readonly avatars: readonly { readonly key: string; readonly initials: string }[];
  readonly more: number;
  readonly counts: string | null;
  readonly off: OffTodayVM | null;
  readonly clash: { readonly text: string; readonly warning: boolean } | null;
  readonly days: readonly TeamDayCell[];
  readonly hint: string | null;
}

const NAMES_SHOWN = 6;

function offTodayVM({ t, lang }: ViewContext, { date, on_leave: away }: TeamDay): OffTodayVM | null {
  // People whose leave is not approved are not named, nor those whose name comes out empty. They
  // still count in `onLeave` of the day's cell, so that number can be higher than the number of
  // names.
  const people = away.flatMap(({ employee_id: id, first_name: first, approved }) => {
    const name = approved ? run(first, lang) : '';
    return name ? { id, name } : [];
  });
  if (people.length === 0) return null;
  // Joined before the cut: of 8 people, 6 are listed, `more` is 2 and all 8 are in the spoken
  // text.
  const names = people.map(({ name }) => name).join(lang === 'ar' ? '، ' : ', ');
  return {
    label: t('today.off_today_label'),
    date,
    people: people.slice(0, NAMES_SHOWN),
    more: Math.max(0, people.length - NAMES_SHOWN),
    a11y: t('today.off_today_names', { names }),
  };
}

function cellOf({ t, now }: ViewContext, { date, on_leave: away, cover_clash: clash }: TeamDay): TeamDayCell {
  const weekday = weekdayOf(date);
  const day = dayParts(date)?.day ?? 0;
  return {
    date,
    short: weekdayShort(t, weekday),
    day,
    isToday: date === baghdadDay(now),
    onLeave: away.length,
    clash,
    a11y: t('today.day_on_leave_a11y', { count: away.length, weekday: weekdayName(t, weekday), day }),
  };
}

function clashOf({ t }: ViewContext, days: readonly TeamDayCell[], isWholeWeek: boolean): MyTeamVM['clash'] {
  const [first, ...more] = days.filter(({ clash }) => clash);
  // A week is called clear only when no day was dropped from it, because the days left cannot
  // speak for the whole week.
  if (!first) return isWholeWeek ? { text: t('today.no_cover_clashes_this_week'), warning: false } : null;
  const text =
    more.length > 0
      ? t('today.cover_clash_days', { count: more.length + 1 })
      : t('today.cover_clash_on_weekday', { weekday: weekdayName(t, weekdayOf(first.date)) });
  return { text, warning: true };
}

function countsOf({ t }: ViewContext, size: number, today: TeamDayCell): string {
  // The first day left can be a later one, when the week has no entry for today. Today is then
  // told as a day off and nobody is counted.
  if (!today.isToday) return t('today.day_off_today');
  const { onLeave } = today;
  // "0 on leave" is nothing that one would say
  const context = onLeave === 0 ? { context: 'none' } : null;
  // A team of 6 with 2 on leave gives 4 at work. The floor at 0 covers a day that lists more
  // people away than the team has.
  return t('today.n1_at_work_n2_on_leave', { n1: Math.max(0, size - onLeave), n2: onLeave, ...context });
}

/** Who of the team is there, and who will not be. */
export function myTeamVM(ctx: ViewContext, team: Pick<TeamStatus, 'week' | 'team_size' | 'members'>): MyTeamVM | null {
  const { team_size: size } = team;
  // an answer of yesterday begins with a day that is over
  const week = (team.week ?? []).filter(({ date }) => date >= baghdadDay(ctx.now));
  const members = team.members ?? [];
  if (week.length === 0 && size === 0) return null;
  const days = week.map((day) => cellOf(ctx, day));
  // Relies on the week coming in order of date: only this first day is compared with today for the
  // counts and the names.
  const [first] = days;
  return {
    header: ctx.t('today.my_team'),
    avatars: members.map(({ employee_id: key, first_name: name }) => ({ key, initials: initials(name, ctx.lang) })),
    more: members.length > 0 ? Math.max(0, size - members.length) : 0,
    counts: first ? countsOf(ctx, size, first) : null,
    off: first?.isToday && week[0] ? offTodayVM(ctx, week[0]) : null,
    clash: first ? clashOf(ctx, days, week.length === team.week?.length) : null,
    days,
    hint: days.some(({ onLeave }) => onLeave > 0) ? ctx.t('today.amber_dot_someone_on_the_team') : null,
  };
}

export interface TeamLine {
  readonly key: 'presence' | 'pace';
  readonly icon: 'person' | 'clock';
  readonly tone: 'amber' | 'blue';
  readonly title: string;
  readonly meta: string | null;
}

export interface CmTeamVM {
  readonly header: string;
  readonly link: string;
  readonly off: OffTodayVM | null;
  readonly rows: readonly TeamLine[];
}

/** The same in two lines, for a team that is too large for faces. */
export function cmTeamVM(ctx: ViewContext, team: TeamStatus): CmTeamVM | null {
  // Without a result from `myTeamVM`, the empty object lets each default apply, and the line on
  // pace can still stand by itself.
  const { counts = null, clash = null, off = null } = myTeamVM(ctx, team) ?? {};
  const isOver = team.period !== null && team.period < currentPeriod(ctx.now);
  // A month that is over, or a team without pieces, ends in the empty object, so `reps` is 0 and
  // no line on pace is made.
  const { reps = 0, reps_on_pace: onPace = 0 } = (!isOver && team.team_pieces) || {};
  const rows: TeamLine[] = [];
  if (counts) {
    const tone = clash?.warning ? 'amber' : 'blue';
    rows.push({ key: 'presence', icon: 'person', tone, title: counts, meta: clash?.text ?? null });
  }
  if (reps > 0) {
    const title = ctx.t('today.reps_on_pace', { on: onPace, total: reps });
    rows.push({ key: 'pace', icon: 'clock', tone: onPace < reps ? 'amber' : 'blue', title, meta: null });
  }
  return rows.length > 0 ? { header: ctx.t('today.my_team'), link: ctx.t('today.by_rep'), off, rows } : null;
}
