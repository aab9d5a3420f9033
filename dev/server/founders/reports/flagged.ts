import { numberOf } from '../../../../src/core/feature/parse';
import { by } from '../../company/by';
import { clientOf } from '../../company/clients';
import { flagsOf, putFlag } from '../../company/flags';
import { AREAS } from '../../company/places';
import type { Flag } from '../../company/records';
import { minutesOf, visitById } from '../../company/visits';
import { refuse, refuseFields } from '../../http/refuse';
import { personOf } from '../../people';
import { forFounders } from '../forFounders';
import { nameOf } from '../founders';
import { ALL_RULES } from '../period';
import { visitFlagsOf } from './fieldWork';
import type { Asked, FoundersReport } from './report';
import { clientName, sayIn } from './words';

const ruleOf = ({ params }: Asked): string =>
  params.get('rule_code') ?? refuseFields([{ field: 'rule_code', code: 'required' }]);

function flagsIn(asked: Asked): readonly Flag[] {
  const rule = ruleOf(asked);
  return visitFlagsOf(asked.state, asked.period).filter(({ rule_code: own }) => own === rule);
}

function visitOf({ state, lang }: Asked, flag: Flag) {
  const visit = visitById(state, flag.visit_ids[0]!);
  const client = visit && clientOf(state, visit.client_id);
  const person = personOf(state, flag.employee_id);
  return {
    flag_id: flag.flag_id,
    version: flag.version,
    rep: { ...nameOf(person), manager_employee_id: person.manager },
    pharmacy: client ? clientName(client, lang) : null,
    area: AREAS.find(({ id }) => id === client?.area_id)?.name[lang] ?? null,
    at: visit?.started_at ?? flag.raised_at,
    minutes: visit ? minutesOf(visit) : null,
    distance_m: visit?.start?.distance_m ?? null,
    state: flag.status,
  };
}

/** Of one representative, where one is asked for. The list of them stays whole, so that another can be chosen. */
function visitsOf(asked: Asked) {
  const rep = asked.params.get('rep');
  return flagsIn(asked)
    .filter(({ employee_id: own }) => !rep || own === rep)
    .map((flag) => visitOf(asked, flag))
    .toSorted((a, b) => (a.at < b.at ? 1 : -1));
}

export const flagged: FoundersReport = {
  key: 'flagged',
  sources: ['repzo'],
  periods: { rules: ALL_RULES, custom: true, usual: 'this_week' },
  body: (asked) => ({
    rule_code: ruleOf(asked),
    total: flagsIn(asked).length,
    reps: [...by(flagsIn(asked), ({ employee_id: rep }) => rep)]
      .map(([rep, own]) => Object.assign(nameOf(personOf(asked.state, rep)), { count: own.length }))
      .toSorted((a, b) => b.count - a.count),
    visits: visitsOf(asked),
  }),
  sheets(asked) {
    const { say } = sayIn(asked.lang);
    const visits = visitsOf(asked);
    return [
      {
        name: say('الزيارات', 'Visits'),
        columns: [
          { head: say('الصيدلية', 'Pharmacy'), width: 28 },
          { head: say('المنطقة', 'Area') },
          { head: say('المندوب', 'Representative'), width: 24 },
          { head: say('الوقت', 'When'), format: 'yyyy-mm-dd hh:mm' },
          { head: say('الدقائق', 'Minutes') },
          { head: say('المسافة (متر)', 'Distance (m)') },
        ],
        rows: visits.map((visit) => [
          visit.pharmacy,
          visit.area,
          say(visit.rep.name_ar, visit.rep.name),
          // a workbook has no time zones: Baghdad's clock
          new Date(Date.parse(visit.at) + 3 * 3_600_000),
          visit.minutes,
          visit.distance_m,
        ]),
        totals: [say('المجموع', 'Total'), visits.length, null, null, null, null],
      },
    ];
  },
};

export const fineRoutes = [
  forFounders('POST', '/founders/flags/:id/fine', ({ state, caller, body }, { id }) => {
    const flag = flagsOf(state).get(id) ?? refuse(404, 'not_found');
    const version = numberOf(body['version']);
    if (flag.status === 'reviewed' || (version !== null && version !== flag.version)) refuse(409, 'conflict');
    putFlag(state, { ...flag, version: flag.version + 1, status: 'reviewed', reviewed_by: caller.person.id });
    return { status: 204 };
  }),
];
