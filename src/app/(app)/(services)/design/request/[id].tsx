import { RequestDetailScreen } from '@/features/design/request/RequestDetailScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(RequestDetailScreen);
