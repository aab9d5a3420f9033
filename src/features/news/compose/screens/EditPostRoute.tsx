/*
 * Opens the composer on an existing post, with the route's `id`.
 */
import { routeTo } from '@/ui/page/routeTo';

import { ComposerScreen } from './ComposerScreen';

export const EditPostRoute = routeTo(({ id }) => <ComposerScreen mode={{ kind: 'edit', postId: id }} />);
