import { salesRoute } from '@/features/sales/route/SalesRoute';
import { LegacyMyTargets } from '@/features/targets/LegacyMyTargets';
import { TargetsScreen } from '@/features/targets/views/screens/TargetsScreen';

export default salesRoute(
  'targets.view',
  (param) => <TargetsScreen brandId={param('brand_id')} period={param('period')} />,
  LegacyMyTargets,
);
