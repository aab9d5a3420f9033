import { OwnDay } from '@/features/collect/OwnDay';
import { MyDayScreen } from '@/features/field/myday/screens/MyDayScreen';
import { withCrmGuard } from '@/ui/page/guard/guardedScreen';

export default withCrmGuard(() => <MyDayScreen OwnDay={OwnDay} />);
