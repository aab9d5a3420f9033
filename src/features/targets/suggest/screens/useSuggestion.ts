import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';

import type { Road } from '@/core/feature/roads';
import { useHeld } from '@/core/feature/useHeld';
import { useWrite } from '@/core/feature/useWrite';
import { num } from '@/core/format/figures';
import { salesPaths } from '@/features/sales/apiPaths';
import type { SalesBase } from '@/features/sales/useSalesBase';
import { useSalesSource } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';
import { screenReader } from '@/platform/screen-reader/screenReader';

import { parsePieces } from '../../pieces';
import { outcomeOfAll, saveAll, type Statuses, statusesOf } from '../model/batch';
import { parseSuggestion, type TargetSuggestion } from '../model/suggestion';
import {
  buildWrites,
  currentValues,
  DEFAULT_GROWTH,
  parseGrowth,
  setPieces,
  suggestedValues,
  type Values,
  withAnswer,
  withChanges,
} from '../model/values';

const NONE: Values = {};

/** The suggestion for one growth, what the employee has changed of it, and how saving goes. */
export function useSuggestion({ ctx, nav, current }: SalesBase, brandId: string, period: string | null) {
  const [growth, setGrowth] = useState(DEFAULT_GROWTH);
  const path = salesPaths.suggest({ brand_id: brandId, period: period ?? current, growth_pct: growth });
  // the figures of another growth must not be saved under this one
  const read = useHeld(useSalesRead(path, { dim: false, parse: parseSuggestion }));
  const { data: suggestion, online, fetched } = read;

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
  };

  const source = useSalesSource();
  const { busy, send } = useWrite({
    // who has left hears how far it came
    refusal: ({ details: { saved: done, total } }) =>
      ctx.t('tsg.progress', { saved: num(ctx, Number(done)), total: num(ctx, Number(total)) }),
    isComposer: true, // what is typed meanwhile goes into the next save
  });
  const [batch, setBatch] = useState<{ readonly ids: readonly string[]; readonly statuses: Statuses }>({
    ids: [],
    statuses: {},
  });
  const isSaving = useRef(false);
  const saveEach: Road = async (method, to) => {
    isSaving.current = true;
    setBatch({ ids: writes.map(({ employee_id: id }) => id), statuses: {} });
    const answers = await saveAll(
      writes,
      // one new read after the last, and not one after each
      (body, isLast) => source.write(method, to, body, { quiet: !isLast }),
      (id, status) => {
        setBatch(({ ids, statuses }) => ({ ids, statuses: { ...statuses, [id]: status } }));
        if (status === 'saved') setSaved((before) => ({ ...before, [id]: values[id] ?? {} }));
      },
    );
    isSaving.current = false;
    source.touch();
    return outcomeOfAll(answers, writes.length);
  };
  async function save(): Promise<void> {
    if (!online || nav.inert || writes.length === 0) return;
    const all = {
      method: 'POST',
      path: salesPaths.saveTargets,
      body: writes,
      repeat: 'harmless',
      via: saveEach,
    } as const;
    if (await send(all)) screenReader.announce(ctx.t('tsg.finished'));
  }
  const hear = useEffectEvent((answer: TargetSuggestion) => {
    setChanges(withAnswer(answer, changes, saved));
    setSaved(NONE);
  });
  useEffect(() => {
    if (suggestion && fetched && !isSaving.current) hear(suggestion);
  }, [suggestion, fetched]);
  const statuses = useMemo(() => statusesOf(batch, writes), [batch, writes]);
  return { read, suggestion, growth, applyGrowth, values, changes, type, reset, writes, busy, statuses, save };
}
