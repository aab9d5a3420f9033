import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { InvoiceCheckScreen } from '@/features/purchasing/approvals/InvoiceCheckScreen';

export default linkedRoute(InvoiceCheckScreen);
