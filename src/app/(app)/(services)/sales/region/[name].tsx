import { RegionScreen } from '@/features/sales/home/screens/DrillScreens';
import { LegacyRegion } from '@/features/sales/legacyScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute(
  'sales.vendaro.drill',
  (param) => <RegionScreen regionKey={param('name') ?? ''} />,
  LegacyRegion,
);
