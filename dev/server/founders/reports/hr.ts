import { recordOf } from '../../../../src/core/feature/parse';
import { dayDiff } from '../../../../src/core/format/days';
import { monthGonePct } from '../../../../src/core/format/periods';
import type { State } from '../../area';
import { by, sum } from '../../company/by';
import { monthSoFar } from '../../company/calendar';
import { leaveOn } from '../../company/leave';
import { countVisits, visitTargetOf } from '../../company/visits';
import { type Person, TEAMS, type Words } from '../../people';
import { isWaiting, requestsOf } from '../../requests/request';
import { baghdadDay, dayAt } from '../../sampleTime';
import type { Asked, FoundersReport } from './report';

const WAITING: Readonly<Record<string, Words>> = {
  leave: { ar: 'إجازات', en: 'Leave' },
  reimbursement: { ar: 'تعويضات', en: 'Expense claims' },
  hr_request: { ar: 'طلبات الموارد البشرية', en: 'HR requests' },
  bonus: { ar: 'مكافآت', en: 'Bonuses' },
};

const staffOf = ({ people }: State): readonly Person[] =>
  [...people.values()].filter(({ blocked, founder }) => !blocked && !founder);

function todayOf(state: State) {
  const staff = staffOf(state);
  const away = new Set(leaveOn(state, dayAt(state)).flatMap((leave) => (leave.approved ? leave.employee : [])));
  const absent = staff.filter(({ id }) => away.has(id)).length;
  return { staff: staff.length, working: staff.length - absent, on_leave: absent };
}

function waitingOf(state: State) {
  const open = [...requestsOf(state).values()].filter((request) => isWaiting(request) && request.type in WAITING);
  return [...by(open, ({ type }) => type)].map(([code, own]) => ({
    code,
    count: own.length,
    oldest_days: Math.max(...own.map(({ submitted_at: at }) => dayDiff(baghdadDay(Date.parse(at)), dayAt(state)))),
    sum_iqd: sum(own, ({ detail }) => Number(recordOf(detail['amount'])['amount'] ?? 0)) || null,
  }));
}

/** The visits of a month so far against what is due of its target by now; each counts up to 100. */
function scoreOf(state: State, team: readonly Person[]): number | null {
  const due = monthGonePct(state.now()) / 100;
  const scores = team.flatMap((person) => {
    const target = (visitTargetOf(person)?.total ?? 0) * due;
    const done = target && countVisits(state, { ...monthSoFar(state), employees: [person.id] });
    return target ? Math.min(100, (100 * done) / target) : [];
  });
  return scores.length > 0 ? Math.round((10 * sum(scores, (score) => score)) / scores.length) / 10 : null;
}

const teamsOf = ({ state, lang }: Asked) =>
  TEAMS.map((team) => {
    const own = staffOf(state).filter((person) => person.team === team);
    return { team: team[lang], people: own.length, visit_score: scoreOf(state, own) };
  });

export const hr: FoundersReport = {
  key: 'hr',
  sources: ['hr', 'repzo'],
  body(asked) {
    const staff = staffOf(asked.state);
    return {
      today: todayOf(asked.state),
      waiting: waitingOf(asked.state),
      teams: teamsOf(asked),
      missing: {
        no_role: staff.filter(({ job }) => !job.ar).length,
        no_phone: staff.filter(({ phone }) => !phone).length,
      },
    };
  },
  hub({ state }) {
    const { staff, on_leave } = todayOf(state);
    return { headline: { staff, on_leave }, badge: sum(waitingOf(state), ({ count }) => count) };
  },
  sheets(asked) {
    const say = (ar: string, en: string) => (asked.lang === 'ar' ? ar : en);
    const [waiting, teams] = [waitingOf(asked.state), teamsOf(asked)];
    return [
      {
        name: say('تنتظر قرار', 'Waiting'),
        columns: [
          { head: say('الطلب', 'Request'), width: 28 },
          { head: say('العدد', 'Count') },
          { head: say('أقدم طلب (أيام)', 'Oldest (days)') },
          { head: say('المبلغ بالدينار', 'Amount (IQD)'), format: '#,##0' },
        ],
        rows: waiting.map((row) => [
          WAITING[row.code]?.[asked.lang] ?? row.code,
          row.count,
          row.oldest_days,
          row.sum_iqd,
        ]),
        totals: [say('المجموع', 'Total'), sum(waiting, ({ count }) => count), null, null],
      },
      {
        name: say('الفرق', 'Teams'),
        columns: [
          { head: say('الفريق', 'Team'), width: 28 },
          { head: say('الأشخاص', 'People') },
          { head: say('درجة الزيارات', 'Visit score') },
        ],
        rows: teams.map(({ team, people, visit_score: score }) => [team, people, score]),
        totals: [say('المجموع', 'Total'), sum(teams, ({ people }) => people), null],
      },
    ];
  },
};
