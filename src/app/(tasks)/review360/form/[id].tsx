import { ReviewFormScreen } from '@/features/team/reviews/screens/ReviewFormScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(ReviewFormScreen);
