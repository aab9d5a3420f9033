import { ThreadScreen } from '@/features/design/request/ThreadScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(ThreadScreen);
