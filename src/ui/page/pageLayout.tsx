import type { ReactElement } from 'react';

import { PageAge } from '@/ui/status/PageAge';

/** The `screenLayout` of every navigator of pages. */
export const pageLayout = ({ children }: { children: ReactElement }) => (
  <>
    {children}
    <PageAge />
  </>
);
