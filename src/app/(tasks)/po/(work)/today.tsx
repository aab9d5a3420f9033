import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { PoTodayScreen } from '@/features/purchasing/today/PoTodayScreen';

export default linkedRoute(PoTodayScreen);
