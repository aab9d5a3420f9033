import { useState } from 'react';

import { baghdadDay } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';

import type { ReportPeriod } from '../data/dayPaths';
import { clampPeriod, periodBarVM, type PeriodPreset, presetPeriod } from '../model/period';

/** As a link gives them: one day, or two ends. They may be anything. */
export type LinkedDays = Partial<Readonly<Record<'date' | 'from' | 'to', string | null>>>;

/** A report's period, and all that its bar needs. */
export function usePeriod(ctx: ViewContext, { date, from, to }: LinkedDays) {
  const today = baghdadDay(ctx.now);
  // with nothing held it is today, also after midnight
  const [held, hold] = useState<Partial<Record<keyof ReportPeriod, string | null>>>(
    from || to ? { from, to } : { from: date },
  );
  const [picking, setPicking] = useState(false);
  const period = clampPeriod(held, today);
  const bar = {
    vm: periodBarVM(ctx, period, today, picking),
    onPreset: (preset: PeriodPreset) => {
      setPicking(preset === 'custom');
      hold(presetPeriod(preset, today) ?? held);
    },
    onDay: (day: string) => hold({ from: day }),
    onFrom: (day: string) => hold({ ...period, from: day }),
    onTo: (day: string) => hold({ ...period, to: day }),
  };
  return { period, bar };
}
