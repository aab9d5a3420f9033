import { CoursePathScreen } from '@/features/training/learner/screens/CoursePathScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(CoursePathScreen);
