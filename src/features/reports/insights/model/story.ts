import type { BiSource } from '@/features/sales/biStore';
import type { TeamTarget } from '@/features/sales/blocks';
import type { FigureContext } from '@/features/sales/figureContext';
import type { BiPeriod } from '@/features/sales/period';

export interface StoryOptions {
  /** Dinars may be shown. */
  readonly money: boolean;
  readonly period: BiPeriod;
  readonly source: BiSource;
  /** Which of the two sales tools the employee can open. */
  readonly served: Readonly<Record<BiSource, boolean>>;
  readonly brandIds: readonly string[];
}

export interface StoryModel extends StoryOptions {
  readonly ctx: FigureContext;
  /** Undefined where team targets do not apply, null where there is none. */
  readonly teamTarget: TeamTarget | null | undefined;
}

/** Without direction marks: both parts are drawn as one figure. */
export interface BigFigure {
  readonly value: string;
  readonly unit: string | null;
}

export interface StoryRow {
  readonly key: string;
  readonly rank: number;
  readonly title: string;
  readonly meta: string | null;
  readonly value: string | null;
  readonly tone: 'up' | 'down' | null;
}

/** Progress in percent of the track's length. */
export interface StoryTrack {
  readonly fill: number;
  readonly mark: number;
  readonly left: string | null;
  readonly right: string | null;
}

/** What a story has to tell. */
export interface StoryContent {
  readonly kick: string;
  readonly big: BigFigure | null;
  readonly msg: string | null;
  readonly body?: string | null;
  readonly track?: StoryTrack;
  readonly rows: readonly StoryRow[];
}
