import { threadKeyOf } from '@/features/field/comments/data/threadKey';
import { CommentsScreen } from '@/features/field/comments/screens/CommentsScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export const dockMode = 'task';

export default fieldRoute((param) => <CommentsScreen threadKey={threadKeyOf(param)} />);
