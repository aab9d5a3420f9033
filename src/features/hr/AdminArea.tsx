import { lazy, Suspense } from 'react';

import type { AdminPage } from './links';

// Nobody gets as far as these pages today, so no start pays for them.
const Pages = lazy(async () => ({ default: (await import('./accounts/AdminPages')).AdminPages }));

interface Props {
  show: AdminPage['show'];
  /** Where the pages stand. */
  pathOf: (page: AdminPage) => string;
}

/** The accounts of the older sign-in. The address holds the rest of the page. */
export const AdminArea = (props: Props) => (
  <Suspense>
    <Pages {...props} />
  </Suspense>
);
