import { useMemo } from 'react';

import type { BiSource } from '../biStore';
import { useFigures } from '../kit/useFigures';
import { useBi } from '../useBi';
import { useSalesBase } from '../useSalesBase';

/** What every BI screen starts from: the sales base, the slice `s` of its source, and dinars or pieces. */
export function useBiBase(source: BiSource = 'alpha') {
  const base = useSalesBase();
  const figures = useFigures(base.viewer);
  const [s, dispatch, store] = useBi(source);
  return useMemo(
    () => ({
      ...base,
      source,
      figures,
      s,
      dispatch,
      store,
      on: base.served[`sales.${source}.bi`],
      scopeOn: source === 'alpha' && base.served['alpha.action_scope'],
    }),
    [base, source, figures, s, dispatch, store],
  );
}

export type BiBase = ReturnType<typeof useBiBase>;
