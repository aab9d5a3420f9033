/*
 * Keeps the brand and month a board stands on and reads the matrix for them. After each render
 * brandStep weighs the read's status and body against the choice, and its answer may set another
 * brand, or clear it so that the next read asks the server to name one.
 */
import { useState } from 'react';

import { periodParts } from '@/core/format/periods';
import type { SalesBase } from '@/features/sales/useSalesBase';

import { brandStep } from './brandStep';
import { useMatrix } from './useMatrix';

interface Start {
  readonly brandId: string | null;
  readonly period: string | null;
  readonly readOnly: boolean;
}

/** The brand and the month that a board is on, with its matrix. */
export function useBoard({ brands, current }: Pick<SalesBase, 'brands' | 'current'>, start: Start) {
  const known = brands.length > 0 ? brands : null;
  const [brandId, setBrandId] = useState(start.brandId ?? known?.[0]?.id ?? null);
  // A start period that periodParts cannot read gives way to the current month.
  const [period, setPeriod] = useState(() => (periodParts(start.period) ? String(start.period) : current));
  // nobody has named a brand: the server does
  const [probed, setProbed] = useState(brandId === null);
  const matrix = useMatrix(brandId, period, { readOnly: start.readOnly, probe: brandId === null });
  const { status } = matrix.read;
  const step = brandStep({ status, body: matrix.body, chosen: brandId, known, probed });
  if (step.kind === 'use') setBrandId(step.brandId);
  if (step.kind === 'probe') {
    setProbed(true);
    setBrandId(null);
  }
  return { ...matrix, brandId, period, setBrandId, setPeriod };
}
