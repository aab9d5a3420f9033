import { PostScreen } from '@/features/news/screens/PostScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(PostScreen);
