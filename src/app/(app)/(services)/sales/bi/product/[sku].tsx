import { DrillBody } from '@/features/sales/channel/screens/DrillBody';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.vendaro.bi', (param) => (
  <DrillBody kind="product" id={param('sku') ?? ''} title={param('title')} />
));
