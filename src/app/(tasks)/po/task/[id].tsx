import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { TaskDetailScreen } from '@/features/purchasing/tasks/TaskDetailScreen';

export default linkedRoute(TaskDetailScreen);
