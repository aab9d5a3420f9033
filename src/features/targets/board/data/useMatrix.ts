import { useCallback, useMemo } from 'react';

import type { ReadState } from '@/core/feature/usePathRead';
import { previousPeriod } from '@/core/format/periods';
import { salesPaths } from '@/features/sales/apiPaths';
import { type SalesServed } from '@/features/sales/capabilities';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';
import { viewerOf } from '@/features/sales/viewer';

import { parseMatrix, type TargetsMatrix } from '../../matrix';
import { targetsView } from '../../targetsView';
import { editableMatrix } from './editableMatrix';

interface Options {
  /** The month to compare with; without one the month before. */
  readonly base?: string;
  readonly enabled?: boolean;
  readonly readOnly?: boolean;
  /** Without a brand, so that the server names one. */
  readonly probe?: boolean;
}

export interface MatrixRead {
  readonly read: ReadState<TargetsMatrix>;
  /** Of this brand and month, and of no other. */
  readonly body: TargetsMatrix | null;
  /** What of it may be edited. */
  readonly m: TargetsMatrix | null;
  readonly served: SalesServed;
  /** It has dinars. */
  readonly money: boolean;
}

/** A team's targets of one brand and month. */
export function useMatrix(brandId: string | null, period: string, options: Options = {}): MatrixRead {
  const { base = previousPeriod(period), enabled = true, readOnly = false, probe = false } = options;
  const { served, boot } = useSalesContext();
  const viewer = viewerOf(boot);
  const isDelegate = !readOnly && targetsView(served['targets.edit'], viewer.variant) === 'delegated';
  const money = !readOnly && !isDelegate && viewer.money;
  const v2 = served['targets.v2'];
  const mayRead = served['targets.edit'] || (readOnly && served['org.tiers']);
  const path =
    enabled && mayRead && (brandId || probe)
      ? salesPaths.matrix({ brand_id: probe ? null : brandId, period, base_period: base })
      : null;
  const parse = useCallback((body: unknown) => parseMatrix(body, { money, v2 }), [money, v2]);
  // a plan made on the board of another month or brand would be sent for this one
  const read = useSalesRead(path, { dim: false, parse });
  const { data: body } = read;
  const m = useMemo(
    () => body && (isDelegate ? editableMatrix(body, viewer.employeeId) : body),
    [body, isDelegate, viewer.employeeId],
  );
  return { read, body, m, served, money };
}
