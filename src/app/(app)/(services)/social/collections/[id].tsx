import { CollectionScreen } from '@/features/social/stories/CollectionScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(CollectionScreen);
