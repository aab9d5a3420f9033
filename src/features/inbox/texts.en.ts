import type { Texts } from '@/core/lang/i18n';

export const en: Texts = {
  'inbox.nothing_here_yet': 'No notifications',
  'inbox.unread': 'Unread',

  // what notifications are about
  'inbox.approvals': 'Approvals',
  'common.field': 'Field',
  'common.hr': 'HR',
  'common.system': 'Tarvo',
};
