import { TaskDetailScreen } from '@/features/team/tasks/screens/TaskDetailScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(TaskDetailScreen);
