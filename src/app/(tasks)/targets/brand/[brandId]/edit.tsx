import { salesFormRoute } from '@/features/sales/route/SalesRoute';
import { BrandTargetsScreen } from '@/features/targets/editor/screens/BrandTargetsScreen';

export default salesFormRoute('targets.view', (param) => (
  <BrandTargetsScreen brandId={param('brandId') ?? ''} period={param('period')} />
));
