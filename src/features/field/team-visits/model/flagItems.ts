import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { Flag } from '@/ui/read/team/FlagCard';
import { joinA11y } from '@/ui/text/joinA11y';

import { flagLevel, flagPill, infoOnly, levelPill, reasonDetail } from '../../flagPills';
import { reasonText } from '../../flagReason';
import { flagPath, visitPath } from '../../links';
import { isolated } from '../../reading/calls';
import { type FieldViewer, isManager } from '../../reading/fieldViewer';
import { dayTitle } from '../../reading/visitRow';
import type { VisitFlag } from '../../visitFlag';
import { type Row, titledRun, type VisitsItem } from './visitsItem';

const DAY_RULES = new Set<string | null>(['NO_VISITS_DAY', 'MANY_SHORT_DAY', 'MANY_VISITS_DAY']);

const isOwn = (flag: VisitFlag, viewer: FieldViewer): boolean => flag.employee_id === viewer.employeeId;
const toneOf = (flag: VisitFlag) => (flagLevel(flag) === 'strong' ? 'red' : 'amber');
const reasonOf = (ctx: ViewContext, flag: VisitFlag): string => reasonText(ctx, flag.rule_code) ?? '';

export const isDayFlag = ({ visit_ids, rule_code }: VisitFlag): boolean =>
  visit_ids.length === 0 || DAY_RULES.has(rule_code);

/** One's own flag on a single visit opens that visit, which shows the flag too. */
export function flagTarget(flag: VisitFlag, viewer: FieldViewer): string {
  const [visit, second] = flag.visit_ids;
  return isOwn(flag, viewer) && visit && !second ? visitPath(visit, null) : flagPath(flag.flag_id);
}

export const flagTitle = (ctx: ViewContext, flag: VisitFlag): string =>
  joined(
    run(flag.rep_name, ctx.lang),
    run(
      flag.client_names.find((name) => pick(name, ctx.lang)),
      ctx.lang,
    ),
    dayTitle(ctx, flag.business_day),
  ) ?? '';

export const flagVM = (ctx: ViewContext, flag: VisitFlag, viewer: FieldViewer): Flag => ({
  tone: toneOf(flag),
  reason: reasonOf(ctx, flag),
  detail: joined(reasonDetail(ctx, flag), isolated(flag.explanation)),
  pill: flagPill(ctx, flag, isOwn(flag, viewer)),
  note: infoOnly(ctx),
});

export const flagRow = (ctx: ViewContext, flag: VisitFlag, viewer: FieldViewer): Row => ({
  type: 'flag',
  key: `f:${flag.flag_id}`,
  vm: {
    title: flagTitle(ctx, flag),
    reason: reasonOf(ctx, flag),
    pill: flagPill(ctx, flag, isOwn(flag, viewer)),
    note: infoOnly(ctx),
    target: flagTarget(flag, viewer),
  },
});

export function dayFlagRow(ctx: ViewContext, flag: VisitFlag): Row {
  const [title, pill] = [reasonOf(ctx, flag), levelPill(ctx, flag)];
  return {
    type: 'visit',
    key: `d:${flag.flag_id}`,
    vm: {
      title,
      meta: null,
      icon: 'box',
      target: null,
      pills: [pill],
      flag: toneOf(flag),
      a11y: joinA11y(title, pill.label),
    },
  };
}

export function flagVisitItems(ctx: ViewContext, flag: VisitFlag, viewer: FieldViewer): VisitsItem[] {
  const employee = isManager(viewer) && !isOwn(flag, viewer) ? flag.employee_id : null;
  const rows = flag.visit_ids.map((id, at): Row => {
    const name = pick(flag.client_names[at], ctx.lang);
    const title = name ? isolate(name) : ctx.t('field.pharmacy');
    const target = visitPath(id, employee);
    return {
      type: 'visit',
      key: `v:${id}`,
      vm: { title, meta: null, icon: 'box', flag: null, pills: [], target, a11y: title },
    };
  });
  return rows.length > 0 ? titledRun('visits', ctx.t('field.visits_title'), rows) : [];
}
