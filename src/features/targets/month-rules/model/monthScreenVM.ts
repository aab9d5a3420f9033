/*
 * Builds the whole month screen from the parsed rules: title, stamp, month switch, filters, the
 * viewer's own record and the groups of people. monthScreenVM first settles whom the viewer may
 * see and which filter holds, and both the groups and the filter buttons follow from that. Each
 * person goes through personVM, and tallies and risk counts are taken from the full list, so
 * filtering doesn't change them. The stamp and the hidden check also serve callers outside the
 * screen.
 */
import { isolate } from '@/core/format/bidi';
import { baghdadParts, formatTime } from '@/core/format/dates';
import { baghdadDay, monthName } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import type { MonthRules, MonthRulesPerson } from '../data/monthRules';
import { monthOf } from './metricVM';
import { type PersonView, personVM, tallyOf, verdictVM } from './personVM';

export type PeopleFilter = 'risk' | 'all';

/** This month and the last one, where there are two to choose from. */
export function monthSwitch(ctx: ViewContext, { month, months }: Pick<MonthRules, 'month' | 'months'>) {
  if (months.length < 2) return null;
  // Labels go by position: the first month is called this month and the second the last, so
  // `months` has to come newest first. Further months are cut off.
  const keys = ['monthRules.seg_this', 'monthRules.seg_last'] as const;
  return months.slice(0, 2).map((each, at) => ({
    month: each,
    label: ctx.t(keys[at] ?? keys[0], { month: monthOf(ctx, each) }),
    on: each === month,
  }));
}

/** `today`: the text for a time of this day; yesterday's "at 11:51" would lie ahead in the morning. */
export function updatedText(
  ctx: ViewContext,
  at: string,
  today: 'monthRules.updated_today' | 'monthRules.updated_short' = 'monthRules.updated_today',
): string {
  const time = formatTime(at, ctx.lang);
  const day = baghdadParts(at);
  // Both sides are days in Baghdad, three hours ahead of UTC. At noon there on 10 May,
  // 2026-05-09T21:30Z is 00:30 of the same day and counts as today, while 20:30Z is still 9 May
  // and gets the date. A time that yields no day takes the `today` text too.
  if (!day || baghdadDay(at) === baghdadDay(ctx.now)) return ctx.t(today, { time });
  const date = `${formatNumber(day.day, ctx.lang)} ${monthName(ctx.t, day.month)}`;
  return ctx.t('monthRules.updated_on', { date, time });
}

export function stampText(
  ctx: ViewContext,
  { final, updatedAt }: Pick<MonthRules, 'final' | 'updatedAt'>,
  workday: string | null,
): string {
  // A closed month drops both the update time and the workday, since neither will change again.
  if (final) return ctx.t('monthRules.final_stamp');
  return joined(updatedAt && updatedText(ctx, updatedAt), workday) ?? '';
}

/**
 * There is nothing to show when the viewer has no record of their own and no other people are
 * listed.
 */
export const monthRulesHidden = (rules: MonthRules | null): boolean =>
  !rules || (!rules.me && rules.people.length === 0);

/**
 * Only a foreseen or settled deduction counts as risk; a warning or a near miss doesn't.
 */
const atRisk = ({ status }: MonthRulesPerson): boolean => status === 'deduct';

interface Group {
  readonly key: string;
  readonly title: string;
  /** Of the whole team, whatever the filter shows. */
  readonly atRisk: number;
  readonly total: number;
  readonly people: readonly PersonView[];
}

/** By team, those with the most people at risk first. */
function groupsOf(
  ctx: ViewContext,
  all: readonly MonthRulesPerson[],
  shown: readonly MonthRulesPerson[],
  viewOf: (person: MonthRulesPerson) => PersonView,
): readonly Group[] {
  // People are grouped by the team's name in the viewer's language, so teams whose names read the
  // same fall together.
  const teamOf = ({ team }: MonthRulesPerson) => pick(team, ctx.lang);
  // Teams come from the people shown, so a team with none left after filtering has no group, while
  // its counts come from `all`. With three in North, two of them at risk, the risk filter lists
  // two people under 2 of 3. The sort is stable: teams with equal risk keep the order in which
  // they first appear.
  return [...new Set(shown.map(teamOf))]
    .map((name) => {
      const team = all.filter((person) => teamOf(person) === name);
      return {
        key: name || '_',
        title: name ? isolate(name) : ctx.t('monthRules.no_team'),
        atRisk: team.filter(atRisk).length,
        total: team.length,
        people: shown.filter((person) => teamOf(person) === name).map(viewOf),
      };
    })
    .toSorted((a, b) => b.atRisk - a.atRisk);
}

/** The month of whoever looks, and of those whom they may see. `chosen`: null until a filter was picked. */
export function monthScreenVM(ctx: ViewContext, rules: MonthRules, chosen: PeopleFilter | null = null) {
  const { t, lang } = ctx;
  const { month, final, scope, people } = rules;
  const own = people.length === 0;
  const wide = scope === 'everyone';
  const me = rules.me && personVM(ctx, rules.me, { final });
  const risky = people.filter(atRisk);
  // Only a viewer of everyone has a filter. Until one is picked it is 'risk' if anybody is at
  // risk, else 'all'; a picked 'risk' stays, even when it leaves the list empty.
  const filter = wide ? (chosen ?? (risky.length > 0 ? 'risk' : 'all')) : 'all';
  const shown = filter === 'risk' ? risky : people;
  const viewOf = (person: MonthRulesPerson) => personVM(ctx, person, { final, wide });
  // Used for a leader's single team: one group with no title, holding everybody in the order
  // given.
  const wholeTeam = (): Group => ({
    key: '_',
    title: '',
    atRisk: risky.length,
    total: people.length,
    people: people.map(viewOf),
  });
  // The viewer's own record is counted here, though the tally and the filter counts leave it out.
  const heads = people.length + (rules.me ? 1 : 0);
  const title = own ? 'monthRules.title_self' : wide ? 'monthRules.title_all' : 'monthRules.title_team';
  // The verdict is given only to someone who sees nobody else; a leader finds their own record in
  // `me`. With no people, groupsOf returns an empty list rather than one empty team.
  return {
    scope,
    own,
    final,
    title: t(title),
    stamp:
      joined(
        stampText(ctx, rules, me?.workday ?? null),
        wide && !final && heads > 0 && t('monthRules.people_count', { n: formatNumber(heads, lang) }),
      ) ?? '',
    switch: monthSwitch(ctx, rules),
    me,
    verdict: rules.me && own ? verdictVM(ctx, rules.me, { final, month }) : null,
    tally: tallyOf(people),
    filters: wide
      ? [
          { key: 'risk' as const, label: t('monthRules.filter_risk'), count: risky.length, on: filter === 'risk' },
          { key: 'all' as const, label: t('monthRules.filter_all'), count: people.length, on: filter === 'all' },
        ]
      : null,
    groups: wide || own ? groupsOf(ctx, people, shown, viewOf) : [wholeTeam()],
    teamHeader: scope === 'team' && !own ? t('monthRules.team_header', { n: formatNumber(people.length, lang) }) : null,
  };
}

export type MonthScreenView = ReturnType<typeof monthScreenVM>;
