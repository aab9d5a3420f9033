import { salesFormRoute } from '@/features/sales/route/SalesRoute';
import { TargetEditorScreen } from '@/features/targets/editor/screens/TargetEditorScreen';

export default salesFormRoute('targets.view', (param) => (
  <TargetEditorScreen employeeId={param('employeeId') ?? ''} period={param('period')} />
));
