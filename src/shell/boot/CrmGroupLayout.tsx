import { withCrmGuard } from '@/ui/page/guard/guardedScreen';

import { PlainStack } from './PlainStack';
import { ProtectedLayout } from './ProtectedLayout';

const CrmGroup = withCrmGuard(PlainStack);

/** The screens of clients and visits, above the tabs. */
export const CrmGroupLayout = () => (
  <ProtectedLayout>
    <CrmGroup />
  </ProtectedLayout>
);
