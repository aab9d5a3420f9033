/** A figure that adds up over a period, ready to draw. */
export interface CumulativeModel {
  readonly title: string | null;
  readonly unit: string | null;
  readonly hint: string | null;
  /** The months or days of the period. */
  readonly slots: number;
  readonly points: readonly CumulativePoint[];
  readonly target: number | null;
  /** What the top of the chart stands for. */
  readonly max: number;
  readonly axis: readonly string[];
  readonly legend: readonly { readonly kind: 'line' | 'dash'; readonly label: string }[];
  readonly a11y: string;
}

export interface CumulativePoint {
  /** Its slot, from 0. */
  readonly i: number;
  readonly v: number;
  readonly tip: string;
}
