import { isRecord, membersOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';

import { useFieldUser } from './base/fieldUser';
import { callRpc } from './base/hosted';

async function fetchMonthProgress() {
  const [answer] = [await callRpc('crm_rep_month_progress', {}, { reads: true })].flat();
  if (!isRecord(answer)) return null;
  const counts = membersOf(answer, (value) => Number(value) || 0, [
    'doctor_target',
    'pharmacy_target',
    'doctor_done',
    'pharmacy_done',
  ]);
  return { targets_set: answer['targets_set'] === true, ...counts };
}
export type MonthProgress = NonNullable<Awaited<ReturnType<typeof fetchMonthProgress>>>;

export const hasMonthlyVisitTarget = (progress: MonthProgress | null | undefined): boolean =>
  progress?.targets_set === true && (progress.doctor_target > 0 || progress.pharmacy_target > 0);

/** The employee's visits of this month. It is asked by a POST, so it is refused while viewing as somebody. */
export function useMonthProgress({ enabled = true } = {}) {
  const { id } = useFieldUser();
  return useQueryRead(
    {
      queryKey: ['rep-month-progress', id],
      queryFn: fetchMonthProgress,
      enabled: enabled && id !== '',
      staleTime: 60_000,
    },
    { of: 'month' },
  );
}
