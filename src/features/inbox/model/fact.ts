import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

/** One row of the sheet behind a fact. */
export interface TakenRowVM {
  readonly key: string;
  readonly kind: string;
  readonly dates: string;
  readonly days: string | null;
  readonly description: string | null;
}

/** More about a fact, in a sheet. */
export interface FactDetails {
  readonly title: string;
  /** For screen readers: what a press shows. */
  readonly a11yHint: string;
  readonly rows: readonly TakenRowVM[];
}

export interface Fact {
  readonly key: string;
  readonly label: string;
  readonly value: string;
  /** Takes a whole row. */
  readonly wide?: true;
  readonly details?: FactDetails;
}

/** A list, since a request has only some of the facts: the others are none. */
export function fact(
  ctx: ViewContext,
  key: string,
  labelKey: TextKey,
  value: string | null | undefined,
  wide = false,
): readonly Fact[] {
  const label = value ? tx(ctx, labelKey) : null;
  return label && value ? [{ key, label, value, ...(wide ? { wide } : {}) }] : [];
}
