import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { NotifyScreen } from '@/features/purchasing/account/NotifyScreen';

export default linkedRoute(NotifyScreen);
