import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { PermitsScreen } from '@/features/purchasing/permits/PermitsScreen';

export default linkedRoute(PermitsScreen);
