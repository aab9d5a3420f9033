import { InsightsStoriesScreen } from '@/features/reports/insights/screens/InsightsStoriesScreen';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export const dockMode = 'task';
export default salesRoute('insights.view', () => <InsightsStoriesScreen source="alpha" />);
