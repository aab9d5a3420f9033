import { RepScreen } from '@/features/sales/home/screens/DrillScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.vendaro', (param) => <RepScreen employeeId={param('employeeId') ?? ''} />);
