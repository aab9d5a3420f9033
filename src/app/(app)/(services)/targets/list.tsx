import { salesRoute } from '@/features/sales/route/SalesRoute';
import { TeamListScreen } from '@/features/targets/views/screens/TeamListScreen';

export default salesRoute('targets.edit', (param) => (
  <TeamListScreen brandId={param('brand_id')} period={param('period')} />
));
