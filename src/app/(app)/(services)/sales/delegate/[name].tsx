import { LegacyDelegate } from '@/features/sales/legacyScreens';
import { withLegacySalesOnly } from '@/features/sales/route/withLegacySalesOnly';
import { withFieldRouteGuard } from '@/ui/page/guard/guardedScreen';

export default withLegacySalesOnly(withFieldRouteGuard(LegacyDelegate));
