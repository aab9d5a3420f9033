import { isolate } from '@/core/format/bidi';
import { monthKey } from '@/core/format/calendarKeys';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { KeyAfter, TextKey } from '@/core/lang/i18n';
import type { IconName } from '@/ui/icon/glyphs';

import { type PillSpec, serverPill } from './requestPills';
import { iqd } from './to-owner/conference';
import { monthParts } from './to-owner/formats';
import { rqBonusPath, rqConferencePath, rqFmsPath, rqIncentivePath } from './to-owner/rqPaths';
import { EMPTY_RQ, type RqItem, type RqKind } from './to-owner/summary';

// Requests that the owner decides, as Today and the list of requests show them.

/** Something that waits for the owner's signature. */
export interface DecisionItem {
  readonly key: string;
  /** Who asks. */
  readonly name: string;
  readonly title: string;
  readonly meta: string | null;
  readonly at: string;
  readonly target: string;
}

export interface RqRow {
  readonly key: string;
  readonly title: string;
  readonly sub: string | null;
  readonly pill: PillSpec | null;
  readonly target: string;
  readonly icon: IconName;
  readonly tone: 'red';
  /** Milliseconds; 0 when nobody knows. */
  readonly sortAt: number;
}

const PATHS = { fms: rqFmsPath, incentive: rqIncentivePath, conference: rqConferencePath, bonus: rqBonusPath } as const;
const ICONS: Readonly<Record<RqKind, IconName>> = {
  fms: 'box',
  incentive: 'award',
  bonus: 'sliders',
  conference: 'users',
};

const isolated = (text: string | undefined): string => (text ? isolate(text) : '');

function wordsOf(ctx: ViewContext, item: RqItem): { title: string | null; sub: string | null } {
  const { kind, total, year, quarter = '' } = item;
  const brand = isolated(item.brand);
  const say = (key: KeyAfter<'requests.'>, values?: Record<string, unknown>) => tx(ctx, `requests.${key}`, values);
  switch (kind) {
    case 'fms': {
      const parts = monthParts(item.month ?? '');
      const month = parts && tx(ctx, monthKey(parts.month));
      const title = month ? say('fms_row', { month }) : say('fms_title');
      return { title, sub: say('fms_row_sub', { brand, pieces: total }) };
    }
    case 'incentive':
      return {
        title: say('incentive_row', { brand, quarter }),
        sub: year === undefined ? null : say('incentive_row_sub', { year }),
      };
    case 'conference':
      return {
        title: isolated(item.item) || say('conference_title'),
        sub: say('conference_row_sub', { brand, amount: isolate(iqd(total)) }),
      };
    default:
      return {
        title: say('bonus_row', { item: isolated(item.item) || brand }),
        sub: say('bonus_row_sub', { brand, pct: total }),
      };
  }
}

/** What waits for the owner; nothing for anybody else. */
export const rqDecisionItems = (ctx: ViewContext, { is_owner: isOwner, waiting } = EMPTY_RQ): DecisionItem[] =>
  (isOwner ? waiting : []).flatMap((item) => {
    const { title, sub } = wordsOf(ctx, item);
    const { kind, id, by, at } = item;
    return title ? [{ key: `rq:${kind}:${id}`, name: by, title, meta: sub, at, target: PATHS[kind](id) }] : [];
  });

function rqRow(ctx: ViewContext, item: RqItem, mark: 'w' | 'm', pill: PillSpec | null): RqRow[] {
  const { kind, id, at, decided_at: decidedAt } = item;
  const { title, sub } = wordsOf(ctx, item);
  if (!title) return [];
  const by = mark === 'w' ? isolated(item.by) : '';
  return [
    {
      key: `rq:${mark}:${kind}:${id}`,
      title,
      sub: by && sub ? tx(ctx, 'requests.by_line', { by, line: sub }) : by || sub,
      pill,
      target: PATHS[kind](id),
      icon: ICONS[kind],
      tone: 'red',
      sortAt: Date.parse(decidedAt ?? at) || 0,
    },
  ];
}

const newestFirst = (rows: readonly RqRow[]): RqRow[] => rows.toSorted((a, b) => b.sortAt - a.sortAt);

function amberPill(ctx: ViewContext, key: TextKey): PillSpec | null {
  const label = tx(ctx, key);
  return label ? { tone: 'amber', label } : null;
}

/** The family's share of the list of requests. */
export function rqBlocks(ctx: ViewContext, { is_owner: isOwner, waiting, mine } = EMPTY_RQ) {
  const yours = amberPill(ctx, 'requests.pill_your_decision');
  const atOwner = amberPill(ctx, 'requests.pill_at_zoren');
  const isPending = ({ status }: RqItem) => status === 'pending';
  const decided = mine.filter((item) => !isPending(item));
  return {
    decision: newestFirst((isOwner ? waiting : []).flatMap((item) => rqRow(ctx, item, 'w', yours))),
    waiting: newestFirst(mine.filter(isPending).flatMap((item) => rqRow(ctx, item, 'm', atOwner))),
    done: newestFirst(decided.flatMap((item) => rqRow(ctx, item, 'm', serverPill(ctx, 'rq', item.status)))),
  };
}

export type RqBlocks = ReturnType<typeof rqBlocks>;
