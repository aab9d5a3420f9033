import { lazy, Suspense } from 'react';

import type { HrPage } from './links';

// No session gets as far as these pages today, so no start pays for them.
const Pages = lazy(async () => ({ default: (await import('./console/LegacyPages')).LegacyPages }));

interface Props {
  show: HrPage['show'];
  /** Where the pages stand. */
  pathOf: (page: HrPage) => string;
}

/** The console of older sessions: requests, salaries and payslips. The address holds the rest of the page. */
export const LegacyHr = (props: Props) => (
  <Suspense>
    <Pages {...props} />
  </Suspense>
);
