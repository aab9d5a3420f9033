import { LegacyMySales } from '@/features/sales/legacyScreens';
import { withLegacySalesOnly } from '@/features/sales/route/withLegacySalesOnly';

export default withLegacySalesOnly(LegacyMySales);
