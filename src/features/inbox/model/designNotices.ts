/*
 * Gives design items their notice text under 'brush', or passes on the empty result when there is
 * none.
 */
import { designItemText } from '@/features/design/notices';

import { type Builders, itemText } from './notice';

export const designNotices: Builders = {
  'design.*'({ ctx, item }) {
    const text = designItemText(ctx, item.kind, item.params);
    return text && itemText(text.tone, 'brush', text.title, text.body);
  },
};
