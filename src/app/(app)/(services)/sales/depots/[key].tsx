import { DepotScreen } from '@/features/sales/depots/screens/DepotScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.vendaro', (param) => (
  <DepotScreen
    depotKey={param('key') ?? ''}
    title={param('name') || null}
    from={param('from')}
    to={param('to')}
    scope={param('scope')}
  />
));
