import { BiDrillScreen } from '@/features/sales/erp/screens/BiDrillScreen';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.alpha.bi', (param) => (
  <BiDrillScreen key={param('key')} dim="province" id={param('key') ?? ''} title={param('title')} />
));
