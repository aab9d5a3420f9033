import { StudioRequestScreen } from '@/features/design/studio/StudioRequestScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(StudioRequestScreen);
