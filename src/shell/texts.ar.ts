import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'home.welcome': 'هلا بيك في تارفو',
  'home.soon': 'شغلك كله بمكان واحد، حتى بدون إنترنت.',
  'common.launch_welcome': 'هلا بيك في تارفو',
  'common.launch_welcome_back': 'هلا بيك من جديد',
};
