import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { ApprovalScreen } from '@/features/purchasing/approvals/ApprovalScreen';

export default linkedRoute(ApprovalScreen);
