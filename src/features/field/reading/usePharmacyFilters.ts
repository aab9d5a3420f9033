import { useEffect, useState } from 'react';

import { perOwner } from '@/core/feature/perOwner';

import { useFieldContext } from '../useFieldContext';
import { useFieldSource } from './fieldSource';
import { FILTERS_PATH, parsePharmacyFilters, type PharmacyFilterOptions } from './filterOptions';

const answers = perOwner(() => new Map<string, PharmacyFilterOptions | null>());
/** Asking again would change none of these. */
const FINAL = new Set(['fresh', 'not_served', 'forbidden', 'not_found']);

/** Loaded once for each bootstrap. A `request` of 0 loads nothing; a higher one than before tries a failed load again. */
export function usePharmacyFilters(request: number): { value: PharmacyFilterOptions | null; loading: boolean } {
  const source = useFieldSource();
  const fc = useFieldContext();
  const key = fc.gated || !fc.owner ? null : `${fc.owner}|${fc.receivedAt}`;
  const attempt = `${key}|${request}`;
  const [settled, setSettled] = useState<{ attempt: string; value: PharmacyFilterOptions | null } | null>(null);

  useEffect(() => {
    const memo = answers();
    if (key === null || request === 0 || memo.has(key)) return undefined;
    let isCurrent = true;
    async function load(of: string): Promise<void> {
      const answer = await source.load(FILTERS_PATH, { cache: false, optional: true });
      const value = answer.kind === 'fresh' ? parsePharmacyFilters(answer.body) : null;
      if (FINAL.has(answer.kind)) memo.set(of, value);
      if (isCurrent) setSettled({ attempt, value });
    }
    void load(key);
    return () => {
      isCurrent = false;
    };
  }, [source, key, request, attempt]);

  if (settled?.attempt === attempt) return { value: settled.value, loading: false };
  const known = key === null ? null : answers().get(key);
  return { value: known ?? null, loading: known === undefined && request !== 0 };
}
