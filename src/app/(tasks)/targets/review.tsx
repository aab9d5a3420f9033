import { salesRoute } from '@/features/sales/route/SalesRoute';
import { TeamReviewScreen } from '@/features/targets/board/screens/TeamReviewScreen';

export default salesRoute('targets.edit', (param) => (
  <TeamReviewScreen brandId={param('brand_id') ?? ''} period={param('period')} />
));
