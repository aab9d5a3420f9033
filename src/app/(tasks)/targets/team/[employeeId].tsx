import { salesRoute } from '@/features/sales/route/SalesRoute';
import { TeamRepScreen } from '@/features/targets/board/screens/TeamRepScreen';

export default salesRoute('targets.edit', (param) => (
  <TeamRepScreen employeeId={param('employeeId') ?? ''} brandId={param('brand_id') ?? ''} period={param('period')} />
));
