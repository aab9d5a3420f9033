import { num, pct } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { initials, pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import type { PharmacyPoint } from '../data/pharmacyPoints';
import type { PharmacyRow } from '../data/pharmacyRecords';
import { isQuiet, ordersDirectly } from './narrowing';
import { pharmacyActions } from './pharmacyActions';
import type { ActionsCard, Tag } from './pharmacyItem';
import { lastVisitLine, place, quietTag } from './rowTexts';

export interface PharmacySnapshot extends Pick<ActionsCard, 'actions' | 'why'> {
  readonly title: string;
  readonly area: string | null;
  readonly status: Tag | null;
  readonly tiles: readonly { readonly key: string; readonly figure: string; readonly label: string }[];
  readonly reps: readonly { readonly key: string; readonly initials: string }[];
  readonly repsLine: string | null;
  readonly lastVisit: string | null;
  readonly a11y: string;
}

/** The card of a tapped pin: what the pin itself tells, and the pharmacy's rows as far as they are loaded. */
export function mapSnapshot(
  ctx: ViewContext,
  point: PharmacyPoint | null,
  rows: readonly PharmacyRow[],
  showReps: boolean,
): PharmacySnapshot | null {
  const [first] = rows;
  if (!point && !first) return null;
  const status = point?.status;
  const direct = status ? status === 'direct' : rows.length > 0 && rows.every(ordersDirectly);
  const stopped = rows.length > 0 ? rows.every(isQuiet) : point?.quiet === true;
  const quiet = status ? status === 'quiet' : !direct && stopped;
  const days_since_order = first?.days_since_order ?? null;
  const pill =
    quietTag(ctx, { quiet, days_since_order }) ??
    (direct ? ({ tone: 'plum', text: ctx.t('field.buys_elsewhere') } as const) : null);

  const tiles = [
    { key: 'share', figure: pct(ctx, first?.share_pct), label: ctx.t('field.our_share_2') },
    { key: 'pieces', figure: num(ctx, point?.pieces_6m), label: ctx.t('field.pieces_in_6_months') },
    { key: 'since', figure: num(ctx, days_since_order), label: ctx.t('field.days_since_last_order') },
  ].flatMap(({ figure, ...tile }) => (figure === null ? [] : Object.assign(tile, { figure })));

  const visit = point?.last_visit ?? first?.last_visit ?? null;
  const known = new Map(
    rows.flatMap((row) => (row.employee_id && row.rep_name ? [[row.employee_id, row.rep_name]] : [])),
  );
  if (known.size === 0 && visit?.name) known.set(visit.employee_id ?? 'visit', visit.name);
  const reps = showReps ? [...known] : [];
  const repsLine = joined(...reps.map(([, name]) => run(name, ctx.lang)));
  const lastVisit = lastVisitLine(ctx, visit);

  const contact = first && pharmacyActions(ctx, first);
  const actions = contact?.actions.filter(({ id }) => id !== 'directions') ?? [];
  const [title, area] = [pick((first ?? point)?.name, ctx.lang), first ? place(first) : null];
  const figures = tiles.map(({ label, figure }) => `${label} ${figure}`);
  return {
    title,
    area,
    status: pill,
    tiles,
    reps: reps.map(([key, name]) => ({ key, initials: initials(name, ctx.lang) })),
    repsLine,
    lastVisit,
    actions,
    why: actions.some(({ url }) => !url) ? (contact?.why ?? null) : null,
    a11y: joinA11y(title, area, pill?.text, ...figures, repsLine, lastVisit),
  };
}
