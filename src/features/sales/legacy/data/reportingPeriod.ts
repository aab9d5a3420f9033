import { createStore, useStore } from 'zustand';

import { perOwner } from '@/core/feature/perOwner';
import { currentPeriod } from '@/core/format/periods';
import { clock } from '@/platform/clock/clock';

const store = perOwner(() => createStore(() => ({ period: currentPeriod(clock.now()) })));

/** The month of the legacy pages, as 2026-03. It stays where it is when the calendar moves on. */
export const useReportingPeriod = () => ({
  ...useStore(store()),
  setPeriod: (period: string) => store().setState({ period }),
});
