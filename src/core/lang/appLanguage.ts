import type { KvStore } from '@/core/storage/memoryKv';
import { storage } from '@/core/storage/storage';
import { APP_LANGUAGE_KEY } from '@/core/storage/stores';

import type { Language } from './i18n';

export { APP_LANGUAGE_KEY };

/** The language that the phone keeps. Arabic unless somebody chose English. */
export const readAppLanguage = (store: Pick<KvStore, 'getString'> = storage): Language =>
  store.getString(APP_LANGUAGE_KEY) === 'en' ? 'en' : 'ar';
