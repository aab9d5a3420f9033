import { ProductScreen } from '@/features/sales/home/screens/DrillScreens';
import { LegacyProduct } from '@/features/sales/legacyScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute(
  'sales.vendaro.drill',
  (param) => <ProductScreen code={param('name') ?? ''} />,
  LegacyProduct,
);
