import { FieldRouteStack } from '@/ui/page/guard/FieldRouteStack';
import { withCrmGuard } from '@/ui/page/guard/guardedScreen';

import { CrmToast } from '../../kit/CrmToast';

export const CrmLayout = withCrmGuard(() => (
  <>
    <FieldRouteStack />
    <CrmToast />
  </>
));
