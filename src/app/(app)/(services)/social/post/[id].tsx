import { PostScreen } from '@/features/social/post/PostScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(PostScreen);
