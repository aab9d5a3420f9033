/*
 * Describes the entries that the model builders produce and TeamCell draws. TeamItem is a union
 * told apart by its type field, and each variant carries finished texts, tones and targets, so
 * drawing needs no formatting. Null stands for a part that is not shown. A new variant needs a
 * case in TeamCell as well.
 */
import type { IconName } from '@/ui/icon/glyphs';
import type { PillRecord } from '@/ui/status/Pill';
import type { TileTone } from '@/ui/theme/tones';

import type { StateItem } from '../../kit/section';
import type { ScoreTone } from '../../kit/words';

/**
 * The text may be rounded while the tone follows the exact value, so the tone cannot be worked out
 * again from the text.
 */
export interface Score {
  readonly text: string;
  readonly tone: ScoreTone;
}

/**
 * Common to all rows. The key has to be unique within its run, and the builders put a prefix
 * before it for the whole list.
 */
interface Row {
  readonly key: string;
  /** What the row says as a whole. */
  readonly a11y: string;
}

/**
 * Shared by the rows that stand for a person.
 */
interface Person extends Row {
  readonly name: string;
  readonly initials: string;
  readonly meta: string | null;
  /**
   * Where a press leads; null when the row opens nothing.
   */
  readonly target: string | null;
}

export interface PersonRowVM extends Person {
  readonly streak: string | null;
  /**
   * Null where there is no share to draw, which is not the same as an empty bar.
   */
  readonly fill: number | null;
  readonly barTone: ScoreTone;
  readonly score: Score | null;
}

export interface NotStartedVM extends Person {
  readonly pill: PillRecord | null;
}

/** A course or a lesson. */
export interface RowVM extends Row {
  readonly title: string;
  readonly meta: string | null;
  readonly tile: TileTone;
  readonly icon: IconName;
  readonly pills: readonly PillRecord[];
  /**
   * A toned score, in contrast to the plain text in BarRowVM. Course rows leave it null and put
   * their score into meta.
   */
  readonly score: Score | null;
  readonly target: string | null;
}

/** A team, a brand or a course of the whole company. It opens nothing. */
export interface BarRowVM extends Row {
  readonly title: string;
  readonly meta: string | null;
  readonly note: string | null;
  readonly figure: string | null;
  /**
   * A whole phrase around the average, made by scoreN; the share itself is in figure.
   */
  readonly score: string | null;
  readonly fill: number | null;
  readonly barTone: ScoreTone;
  readonly pills: readonly PillRecord[];
}

export interface KpiTile {
  readonly key: string;
  readonly label: string;
  /**
   * Never null: kpi makes no tile without a figure.
   */
  readonly figure: string;
  /** It needs attention. */
  readonly red: boolean;
}

/**
 * One of the weak topics; the score may be missing, the label may not.
 */
export interface Topic {
  readonly key: string;
  readonly label: string;
  readonly score: string | null;
}

export interface TabRecord {
  readonly key: string;
  readonly label: string;
  readonly selected: boolean;
}

/**
 * A row with its place in its run. Both flags are true for a run of one.
 */
interface Run<VM> {
  readonly vm: VM;
  readonly first: boolean;
  readonly last: boolean;
}

/**
 * 'expand' reveals rows that are loaded already and goes with a null cursor; 'page' asks for more
 * and goes with the cursor to start from.
 */
export type MoreAction = 'expand' | 'page';

/** One entry of the list of a manager's screen. */
export type TeamItem = { readonly key: string } & (
  | { readonly type: 'section'; readonly title: string | null; readonly aside?: string | null }
  | { readonly type: 'kpis'; readonly tiles: readonly KpiTile[] }
  | { readonly type: 'chips' | 'tabs'; readonly chips: readonly TabRecord[] }
  | { readonly type: 'cta'; readonly label: string; readonly target: string }
  | ({ readonly type: 'person' } & Run<PersonRowVM>)
  | ({ readonly type: 'row' } & Run<RowVM>)
  | ({ readonly type: 'bar_row' } & Run<BarRowVM>)
  | ({ readonly type: 'not_started' } & Run<NotStartedVM>)
  | { readonly type: 'weak'; readonly topics: readonly Topic[] }
  | { readonly type: 'warn'; readonly text: string }
  | { readonly type: 'person_head'; readonly name: string; readonly sub: string | null; readonly initials: string }
  | {
      readonly type: 'nudge';
      readonly state: 'can' | 'sending' | 'sent';
      readonly label: string;
      /**
       * Set by nudgeItem only after a failed send, together with the state 'can'.
       */
      readonly error: string | null;
    }
  | { readonly type: 'more'; readonly label: string; readonly action: MoreAction; readonly cursor: string | null }
);

/**
 * What a screen gets: its own entries mixed with the state entries of a section.
 */
export type TeamItems = readonly (TeamItem | StateItem)[];
