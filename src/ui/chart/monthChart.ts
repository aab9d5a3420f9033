/** One month of the sales analysis, ready to draw. */
export interface MonthBar {
  readonly key: string;
  readonly label: string;
  /** 0 for a month still to come. */
  readonly value: number;
  readonly text: string | null;
  readonly target: number | null;
  readonly ly: number | null;
  /** The current month. */
  readonly now: boolean;
  /** Whether it reached its target; null while no achievement is shown. */
  readonly hit: boolean | null;
  /** Still to come. */
  readonly ghost: boolean;
  readonly tooltip: MonthTooltip;
}

export interface MonthTooltip {
  readonly title: string;
  readonly lines: readonly TooltipLine[];
  readonly a11y: string;
}

export interface TooltipLine {
  readonly label: string;
  readonly value: string;
  readonly delta: string | null;
  readonly tone: 'up' | 'down' | null;
}

/** A month in words, under the chart of a quarter. */
export interface MonthLine {
  readonly key: string;
  readonly title: string;
  readonly value: string;
  readonly target: string | null;
  readonly pct: string | null;
  readonly tone: 'up' | 'down' | null;
  readonly ly: string | null;
  readonly a11y: string;
}

export interface LegendEntry {
  /** "now", "hit", "below", "ly" or "target". */
  readonly key: string;
  readonly label: string;
  /** A press lights up its months only. */
  readonly isolates: boolean;
}

export interface MonthChart {
  readonly bars: readonly MonthBar[];
  readonly months: readonly MonthLine[];
  readonly title: string | null;
  readonly unit: string | null;
  readonly note: string | null;
  readonly hint: string | null;
  readonly legend: readonly LegendEntry[];
  readonly legendHint: string | null;
  readonly a11y: string;
}
