import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'inbox.nothing_here_yet': 'ماكو إشعارات',
  'inbox.unread': 'ما مقروء',

  // what notifications are about
  'inbox.approvals': 'الموافقات',
  'common.field': 'الميدان',
  'common.hr': 'الموارد البشرية',
  'common.system': 'تارفو',
};
