import { isolate } from '@/core/format/bidi';
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { Fact } from '@/ui/read/team/Facts';
import type { Point, VisitMap } from '@/ui/read/team/region';

import { visitCommentsPath } from '../../links';
import { clockRange, commentsLinkLabel, isolated } from '../../reading/calls';
import { clientTitle, dayTitle, notCountedPill, orderPill, visitStateText } from '../../reading/visitRow';
import type { VisitDetail } from '../data/visitDetail';
import { callAnswerLines } from './callAnswerLines';

function factsOf(ctx: ViewContext, visit: VisitDetail): Fact[] {
  const fact = (key: string, label: string, value: string | null, warn = false) =>
    value ? [{ key, label, value, warn }] : [];
  const { duration_min: minutes, distance_m: metres } = visit;
  const length = visitStateText(ctx, visit) ?? (minutes !== null && ctx.t('field.n1_min', { n1: num(ctx, minutes) }));
  const status = notCountedPill(ctx, visit)?.label;
  const distance =
    metres === null ? ctx.t('field.rt_no_location') : ctx.t('field.visit_n1_m', { n1: num(ctx, metres) });
  return [
    fact('time', ctx.t('field.pdf_col_time'), joined(isolated(clockRange(visit.started_at, visit.ended_at)), length)),
    fact(
      'status',
      ctx.t('field.pdf_col_status'),
      status ?? (visit.open ? null : ctx.t('field.daily_counted')),
      !visit.counted,
    ),
    fact(
      'distance',
      ctx.t('field.visit_distance'),
      metres === null && visit.start ? null : distance,
      !visit.in_geofence,
    ),
    fact(
      'source',
      ctx.t('field.visit_source'),
      ctx.t(visit.source === 'repzo' ? 'field.repzo' : 'field.daily_source_app'),
    ),
  ].flat();
}

function mapOf(ctx: ViewContext, { start, client_place: client }: VisitDetail): VisitMap | null {
  const line = (key: string, tone: 'red' | 'trust', label: string, place: Point | null) =>
    place ? [{ key, tone, label, value: isolate(`${place.lat.toFixed(5)}, ${place.lng.toFixed(5)}`) }] : [];
  const lines = [
    ...line('start', 'red', ctx.t('field.visit_started_here'), start),
    ...line('client', 'trust', ctx.t('field.visit_client_place'), client),
  ];
  return lines.length > 0 ? { start, client, lines } : null;
}

export function visitVM(ctx: ViewContext, visit: VisitDetail) {
  const { source, visit_id: visitId, employee_id: employeeId, business_day: date, comments_n: n } = visit;
  const answers = callAnswerLines(ctx, visit.metadata);
  const notes = visit.notes.filter((note) => !answers.some(({ value }) => value === note));
  const thread = employeeId && date ? visitCommentsPath({ source, visitId, employeeId, date }) : null;
  return {
    head: { title: clientTitle(ctx, visit), sub: joined(run(visit.rep_name, ctx.lang), dayTitle(ctx, date)) },
    facts: factsOf(ctx, visit),
    answers: [
      ...answers,
      ...notes.map((note, at) => ({
        key: `note:${at}`,
        label: ctx.t('callAnswers.note'),
        value: isolate(note),
        yes: null,
      })),
    ],
    order: orderPill(ctx, visit.order_check),
    map: mapOf(ctx, visit),
    comments: thread ? { label: commentsLinkLabel(ctx, n), target: thread, n } : null,
  };
}
