/*
 * Finds the name to show for an employee id by looking through data at hand, cheapest first, and
 * gives null when neither place has it.
 */
import { useMemo } from 'react';

import { pick } from '@/core/format/names';
import { currentPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import { useFieldSource } from '../../reading/fieldSource';
import { summaryPath } from '../../reading/visitsSummary';
import type { VisitFlag } from '../../visitFlag';
import { parseTeamSummary } from './teamVisitsSummary';

/** From what the phone holds already: the representative's flags, or this month's team. */
export function useRepName({ lang, now }: ViewContext, flags: readonly VisitFlag[], id: string | null): string | null {
  const source = useFieldSource();
  return useMemo(() => {
    if (!id) return null;
    // Flags without a name are passed over, so a later flag of the same person can still supply
    // it.
    const flagged = flags.find(({ employee_id, rep_name }) => employee_id === id && rep_name)?.rep_name;
    // Parsed only when the flags gave no name.
    const team = flagged ? null : parseTeamSummary(source.peek(summaryPath(currentPeriod(now)))?.body);
    // An empty text becomes null too.
    return pick(flagged ?? team?.reps.find(({ employee_id }) => employee_id === id)?.name, lang) || null;
  }, [source, flags, id, lang, now]);
}
