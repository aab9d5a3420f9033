import { MyVisitsScreen } from '@/features/field/myday/screens/MyVisitsScreen';
import { withCrmGuard } from '@/ui/page/guard/guardedScreen';

export default withCrmGuard(MyVisitsScreen);
