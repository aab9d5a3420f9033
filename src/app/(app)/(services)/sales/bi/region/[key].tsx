import { DrillBody } from '@/features/sales/channel/screens/DrillBody';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.vendaro.bi', (param) => (
  <DrillBody kind="region" id={param('key') ?? ''} title={param('title')} />
));
