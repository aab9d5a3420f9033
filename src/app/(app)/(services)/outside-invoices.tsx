import { OutsideInvoicesScreen } from '@/features/sales/home/screens/OutsideInvoicesScreen';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('outside_invoices.view', () => <OutsideInvoicesScreen />);
