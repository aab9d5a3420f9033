import { useEffect, useMemo, useReducer, useState } from 'react';

import { recordOpenedMonth } from '../../openedMonth';
import { isCurrent, type PayslipLoad, realPayslipFetcher, storedPayslip } from './payslipFetcher';

/** The payslip to show, and how it was come by. `kind` is "loading" until that is known. */
export function usePayslip(id: string, metaRevision: number | null, online: boolean) {
  const [attempt, retry] = useReducer((count: number) => count + 1, 0);
  // an outcome counts for the matter that it was asked for, and for no other
  const matter = useMemo(
    () => ({ stored: storedPayslip(id), metaRevision, online, attempt }),
    [id, metaRevision, online, attempt],
  );
  const [ended, setEnded] = useState<{ matter: object; load: PayslipLoad } | null>(null);
  useEffect(() => {
    let counts = true;
    void realPayslipFetcher()
      .load(id, matter)
      .then((load) => counts && setEnded({ matter, load }));
    return () => void (counts = false);
  }, [id, matter]);

  const load = ended?.matter === matter ? ended.load : ({ kind: isCurrent(matter) ? 'stored' : 'loading' } as const);
  const copy = load.kind === 'stored' || load.kind === 'stale' ? matter.stored : null;
  const payslip = load.kind === 'fresh' ? load.body : copy;
  const period = payslip?.period;
  useEffect(() => {
    if (period) recordOpenedMonth(period);
  }, [period]);

  return { kind: load.kind, payslip, retry };
}
