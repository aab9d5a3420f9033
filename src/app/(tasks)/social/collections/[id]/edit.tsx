import { CollectionFormScreen } from '@/features/social/stories/CollectionFormScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(CollectionFormScreen);
