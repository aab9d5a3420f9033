import { weekdayOf } from '../../../../src/core/format/days';
import { reasonKey } from '../../../../src/features/field/flagReason';
import { ar } from '../../../../src/features/field/texts.ar';
import { en } from '../../../../src/features/field/texts.en';
import { by, sum } from '../../company/by';
import { isCounted, minutesOf, visitsOf } from '../../company/visits';
import { nameOf } from '../founders';
import { ALL_RULES } from '../period';
import { measuredOf, plannedOf, visitFlagsOf } from './fieldWork';
import type { Asked, FoundersReport } from './report';
import { sayIn } from './words';

const REASONS = { ar, en };
const SHORT_MINUTES = 5;

const percent = (done: number, planned: number): number | null =>
  planned > 0 ? Math.round((1000 * done) / planned) / 10 : null;

function mean(minutes: readonly number[]): number | null {
  return minutes.length > 0 ? Math.round((10 * sum(minutes, (each) => each)) / minutes.length) / 10 : null;
}

function figuresOf({ state, period }: Asked) {
  const { from, to } = period;
  const people = measuredOf(state);
  const visits = visitsOf(state, { from, to, employees: people.map(({ id }) => id) }).filter(isCounted);
  return {
    people,
    visits,
    minutes: visits.flatMap((visit) => minutesOf(visit) ?? []),
    flags: visitFlagsOf(state, period),
  };
}

function visitsBlock(asked: Asked) {
  const { people, visits } = figuresOf(asked);
  const planned = sum(people, (person) => plannedOf(person, asked.period));
  return { done: visits.length, planned: Math.round(planned), pct: percent(visits.length, planned) };
}

function repsOf(asked: Asked) {
  const { people, visits, flags } = figuresOf(asked);
  const [made, flagged] = [by(visits, ({ rep_id: rep }) => rep), by(flags, ({ employee_id: rep }) => rep)];
  return people
    .map((person) => {
      const own = made.get(person.id) ?? [];
      const sources = new Set(own.map(({ source }) => source));
      return Object.assign(nameOf(person), {
        key: person.id,
        kind: 'employee',
        source: sources.size > 1 ? 'mixed' : ([...sources][0] ?? 'app'),
        done_pct: percent(own.length, plannedOf(person, asked.period)),
        avg_minutes: mean(own.flatMap((visit) => minutesOf(visit) ?? [])),
        flags: flagged.get(person.id)?.length ?? 0,
      });
    })
    .toSorted((a, b) => b.flags - a.flags || (a.done_pct ?? 0) - (b.done_pct ?? 0));
}

const rulesOf = (asked: Asked) =>
  [...by(figuresOf(asked).flags, ({ rule_code: rule }) => rule)]
    .map(([rule_code, own]) => ({
      rule_code,
      visits: own.length,
      reps: by(own, ({ employee_id: rep }) => rep).size,
    }))
    .toSorted((a, b) => b.visits - a.visits);

export const field: FoundersReport = {
  key: 'field',
  sources: ['repzo'],
  periods: { rules: ALL_RULES, custom: true, usual: 'this_week' },
  body(asked) {
    const { visits, minutes } = figuresOf(asked);
    return {
      visits: visitsBlock(asked),
      avg_minutes: mean(minutes),
      short_count: minutes.filter((each) => each < SHORT_MINUTES).length,
      per_day: [...by(visits, ({ business_day: day }) => weekdayOf(day))].map(([dow, own]) => ({ dow, v: own.length })),
      flags: rulesOf(asked),
      reps: repsOf(asked),
      by_source: [...by(visits, ({ source }) => source)].map(([source, own]) => ({ source, visits: own.length })),
    };
  },
  totals: (asked) => ({ visits: { done: visitsBlock(asked).done } }),
  hub: (asked) => ({
    headline: { done_pct: visitsBlock(asked).pct, flags: figuresOf(asked).flags.length },
  }),
  sheets(asked) {
    const { say } = sayIn(asked.lang);
    const reps = repsOf(asked);
    const rules = rulesOf(asked);
    return [
      {
        name: say('المندوبين', 'Representatives'),
        columns: [
          { head: say('المندوب', 'Representative'), width: 28 },
          { head: say('من الخطة %', 'Of the plan %') },
          { head: say('معدل الزيارة (دقيقة)', 'Average visit (min)') },
          { head: say('عليها ملاحظة', 'Flagged') },
        ],
        rows: reps.map((rep) => [say(rep.name_ar, rep.name), rep.done_pct, rep.avg_minutes, rep.flags]),
        totals: [say('المجموع', 'Total'), visitsBlock(asked).pct, null, sum(reps, ({ flags }) => flags)],
      },
      {
        name: say('الملاحظات', 'Flags'),
        columns: [
          { head: say('السبب', 'Reason'), width: 28 },
          { head: say('الزيارات', 'Visits') },
          { head: say('المندوبين', 'Representatives') },
        ],
        rows: rules.map(({ rule_code: rule, visits, reps: people }) => [
          REASONS[asked.lang][reasonKey(rule) as keyof typeof en] ?? rule,
          visits,
          people,
        ]),
        totals: [say('المجموع', 'Total'), sum(rules, ({ visits }) => visits), null],
      },
    ];
  },
};
