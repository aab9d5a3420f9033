import { FmsScreen } from '@/features/requests/to-owner/screens/FmsScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(FmsScreen);
