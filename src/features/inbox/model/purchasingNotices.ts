import { type Builders, itemText } from './notice';

export const purchasingNotices: Builders = {
  'po.task_reminder': ({ say }) => itemText('amber', 'clock', say('po.reminder')),
};
