import { useCallback, useMemo, useState } from 'react';

import { useHeld } from '@/core/feature/useHeld';
import { useSend } from '@/core/feature/useSend';
import { salesPaths } from '@/features/sales/apiPaths';
import type { SalesBase } from '@/features/sales/useSalesBase';
import { useSalesSource } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';
import { screenReader } from '@/platform/screen-reader/screenReader';

import { parsePieces } from '../../pieces';
import { saveAll, type Statuses, statusesOf } from '../model/batch';
import { parseSuggestion } from '../model/suggestion';
import {
  buildWrites,
  currentValues,
  DEFAULT_GROWTH,
  parseGrowth,
  setPieces,
  suggestedValues,
  type Values,
  withChanges,
} from '../model/values';

const NONE: Values = {};

/** The suggestion for one growth, what the employee has changed of it, and how saving goes. */
export function useSuggestion({ ctx, nav, current }: SalesBase, brandId: string, period: string | null) {
  const [growth, setGrowth] = useState(DEFAULT_GROWTH);
  const path = salesPaths.suggest({ brand_id: brandId, period: period ?? current, growth_pct: growth });
  // the figures of another growth must not be saved under this one
  const read = useHeld(useSalesRead(path, { dim: false, parse: parseSuggestion }));
  const { data: suggestion, online } = read;

  const [changes, setChanges] = useState(NONE);
  const [saved, setSaved] = useState(NONE);
  const values = useMemo(
    () => (suggestion ? withChanges(suggestedValues(suggestion), changes) : NONE),
    [suggestion, changes],
  );
  const writes = useMemo(
    () => (suggestion ? buildWrites(suggestion, values, withChanges(currentValues(suggestion), saved)) : []),
    [suggestion, values, saved],
  );

  const type = useCallback((employeeId: string, sku: string, text: string) => {
    const pieces = parsePieces(text);
    if (pieces !== 'invalid') setChanges((before) => setPieces(before, employeeId, sku, pieces));
  }, []);
  const reset = useCallback((employeeId: string) => {
    setChanges((before) => {
      const { [employeeId]: _, ...others } = before;
      return others;
    });
  }, []);
  const applyGrowth = (text: string) => {
    const next = parseGrowth(text);
    if (next === 'invalid' || next === growth) return;
    setGrowth(next);
    setChanges(NONE);
  };

  const source = useSalesSource();
  const { busy, run } = useSend();
  const [batch, setBatch] = useState<{ readonly ids: readonly string[]; readonly statuses: Statuses }>({
    ids: [],
    statuses: {},
  });
  async function save(): Promise<void> {
    if (busy || !online || nav.inert || writes.length === 0) return;
    setBatch({ ids: writes.map(({ employee_id: id }) => id), statuses: {} });
    await run(async () => {
      // one new read after the last, and not one after each
      await saveAll(
        writes,
        (body, isLast) => source.write('POST', salesPaths.saveTargets, body, { quiet: !isLast }),
        (id, status) => {
          setBatch(({ ids, statuses }) => ({ ids, statuses: { ...statuses, [id]: status } }));
          if (status === 'saved') setSaved((before) => ({ ...before, [id]: values[id] ?? {} }));
        },
      );
      source.touch();
      screenReader.announce(ctx.t('tsg.finished'));
    });
  }
  const statuses = useMemo(() => statusesOf(batch, writes), [batch, writes]);
  return { read, suggestion, growth, applyGrowth, values, changes, type, reset, writes, busy, statuses, save };
}
