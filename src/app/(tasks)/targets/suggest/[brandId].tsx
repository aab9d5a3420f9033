import { salesFormRoute } from '@/features/sales/route/SalesRoute';
import { TargetSuggestScreen } from '@/features/targets/suggest/screens/TargetSuggestScreen';

export default salesFormRoute('targets.edit', (param) => (
  <TargetSuggestScreen brandId={param('brandId') ?? ''} period={param('period')} />
));
