import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { PermitDetailScreen } from '@/features/purchasing/permits/PermitDetailScreen';

export default linkedRoute(PermitDetailScreen);
