import type { ReadItem } from '@/ui/read/cells/readItem';
import type { VisitRow } from '@/ui/read/team/VisitCell';

import type { StateItem } from '../../reading/stateItem';

export type TagTone = 'amber' | 'stone' | 'green' | 'blue' | 'plum' | 'orange';
export interface Tag {
  readonly text: string;
  readonly tone: TagTone;
}

/** Leads to a pharmacy as one representative works it. The same function for as long as it gives the same. */
export type PharmacyTarget = (pharmacyId: string, employeeId: string | null) => string | null;

/** Whose orders and visits count as one's own: a team's, or those of the viewer alone. */
export interface Mode {
  readonly team: boolean;
  readonly self: string | null;
}

export interface RowLine {
  readonly kind: 'order' | 'visit' | 'quiet' | 'never';
  readonly text: string;
  /** A lighter second part, such as who it was. */
  readonly aside: string | null;
}

interface BaseRow {
  readonly title: string;
  readonly meta: string | null;
  readonly target: string | null;
}

/** How a pharmacy does, at a glance. */
export interface StatusRow extends BaseRow {
  readonly form: 'status';
  readonly strip: 'amber' | 'blue';
  readonly status: { readonly text: string; readonly amber: boolean } | null;
  readonly badge: string | null;
  readonly value: string | null;
  readonly unit: string | null;
}

/** What a pharmacy is to the viewer, with its last order and visit. */
export interface TaggedRow extends BaseRow {
  readonly form: 'tagged';
  readonly pill: Tag | null;
  readonly badge: string | null;
  readonly lines: readonly RowLine[];
}

/** A place in a ranking. */
export interface RankedRow extends BaseRow {
  readonly form: 'ranked';
  /** Null for a pharmacy that nobody serves yet. */
  readonly rank: number | null;
  readonly tags: readonly Tag[];
  readonly value: string | null;
  readonly unit: string | null;
}

export type PharmacyRowVM = StatusRow | TaggedRow | RankedRow;

export interface PharmacyAction {
  readonly id: 'call' | 'whatsapp' | 'directions';
  readonly label: string;
  /** Null while there is no number or place to lead to. */
  readonly url: string | null;
}

export interface ActionsCard {
  readonly actions: readonly PharmacyAction[];
  readonly phone: string | null;
  /** What the directory lacks. */
  readonly why: string | null;
}

export interface ShareCardVM {
  readonly title: string;
  readonly figure: string;
  readonly line: string;
  readonly segments: readonly { readonly key: 'team' | 'direct' | 'colleague'; readonly frac: number }[];
  readonly legend: readonly { readonly key: 'team' | 'direct'; readonly label: string }[];
  readonly a11y: string;
}

export interface EventRow {
  readonly key: 'visit' | 'direct' | 'order';
  readonly date: string;
  readonly text: string;
  readonly who: string | null;
}

export interface SkuLine {
  readonly title: string;
  readonly meta: string | null;
  readonly value: string | null;
  readonly a11y: string;
}

export interface PersonLine extends SkuLine {
  /** Empty for the pharmacy's own orders. */
  readonly initials: string;
  readonly unit: string | null;
}

interface Placed {
  readonly first: boolean;
  readonly last: boolean;
}

type OwnItem = { readonly key: string } & (
  | ({ readonly type: 'pharmacy'; readonly row: PharmacyRowVM } & Placed)
  | {
      readonly type: 'head';
      readonly card: {
        readonly tone: 'amber' | 'blue';
        readonly title: string;
        readonly meta: string | null;
        readonly tags: readonly Tag[];
      };
    }
  | ({ readonly type: 'actions' } & ActionsCard)
  | { readonly type: 'share'; readonly vm: ShareCardVM }
  | { readonly type: 'events'; readonly rows: readonly EventRow[] }
  | { readonly type: 'aside'; readonly title: string; readonly aside: string }
  | ({ readonly type: 'line'; readonly vm: SkuLine } & Placed)
  | ({ readonly type: 'person'; readonly vm: PersonLine } & Placed)
  | { readonly type: 'tags'; readonly tags: readonly Tag[]; readonly note: string }
  | ({ readonly type: 'visit'; readonly vm: VisitRow } & Placed)
);

/** One entry of a pharmacy screen's list. */
export type PharmacyItem = OwnItem | ReadItem | StateItem;

/** The rows of one card. */
export const placed = <Row, Item>(rows: readonly Row[], make: (row: Row, place: Placed) => Item): Item[] =>
  rows.map((row, at) => make(row, { first: at === 0, last: at === rows.length - 1 }));
