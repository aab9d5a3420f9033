import type { KvStore } from '@/core/storage/memoryKv';
import { storage } from '@/core/storage/storage';

import type { Language } from './i18n';

export const APP_LANGUAGE_KEY = 'tarvo-app-language';

/** The language that the phone keeps. Arabic unless somebody chose English. */
export const readAppLanguage = (store: Pick<KvStore, 'getString'> = storage): Language =>
  store.getString(APP_LANGUAGE_KEY) === 'en' ? 'en' : 'ar';
