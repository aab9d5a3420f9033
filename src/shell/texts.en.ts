import type { Texts } from '@/core/lang/i18n';

export const en: Texts = {
  'home.welcome': 'Welcome to Tarvo',
  'home.soon': 'All your work in one place, even without internet.',
  'common.launch_welcome': 'Welcome to Tarvo',
  'common.launch_welcome_back': 'Welcome back',
};
