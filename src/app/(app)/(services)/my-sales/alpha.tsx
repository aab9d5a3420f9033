import { LegacyAlphaDetail } from '@/features/sales/legacyScreens';
import { withLegacySalesOnly } from '@/features/sales/withLegacySalesOnly';

export default withLegacySalesOnly(LegacyAlphaDetail);
