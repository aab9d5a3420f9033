import { isRecord, numberOf, oneOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';

import { cleanKeys } from './slots';

/** Saves which shortcuts the employee wants on Today. */
export const SHORTCUTS_MUTATION = 'home.shortcuts.set';

/** The day in four figures, of the company or of a team. Amounts are dinars. */
export interface Glance {
  readonly scope: 'company' | 'team';
  readonly salesToday: number | null;
  readonly collectedToday: number | null;
  readonly inField: number;
  readonly fieldPeople: number;
  readonly onLeave: number;
  /** What the last three months had sold by this day, on average. */
  readonly prev3AvgMtd: number | null;
}

export interface HomeExtras {
  /** Missing when the server knows of no shortcuts, null when the employee has chosen none. */
  readonly savedKeys?: readonly string[] | null;
  readonly savedAt: string | null;
  readonly canSave: boolean;
  readonly glance: Glance | null;
}

function dinarsOf(value: unknown): number | null {
  if (!isRecord(value)) return numberOf(value);
  const text = trimmedOf(value['amount']);
  return numberOf(text === null ? value['amount'] : Number(text));
}

const countOf = (value: unknown): number => Math.max(0, Math.floor(numberOf(value) ?? 0));

function parseGlance(value: unknown): Glance | null {
  const glance = recordOf(value);
  const scope = oneOf(glance['scope'], ['company', 'team']);
  return (
    scope && {
      scope,
      salesToday: dinarsOf(glance['sales_today_iqd'] ?? glance['sales_today']),
      collectedToday: dinarsOf(glance['collected_today_iqd'] ?? glance['collected_today']),
      inField: countOf(glance['in_field']),
      fieldPeople: countOf(glance['field_people']),
      onLeave: countOf(glance['on_leave']),
      prev3AvgMtd: dinarsOf(glance['prev3_avg_mtd_iqd'] ?? glance['prev3_avg_mtd']),
    }
  );
}

/** What the bootstrap has for the first screen beside its cards. */
export function parseHomeExtras(bootstrapBody: unknown): HomeExtras {
  const { today: block, supported_mutations: mutations } = recordOf(bootstrapBody);
  const today = recordOf(block);
  const shortcuts = recordOf(today['home_shortcuts']);
  return {
    ...('home_shortcuts' in today ? { savedKeys: cleanKeys(shortcuts['keys']) } : {}),
    savedAt: textOf(shortcuts['updated_at']),
    canSave: Array.isArray(mutations) && mutations.includes(SHORTCUTS_MUTATION),
    glance: parseGlance(today['glance']),
  };
}
