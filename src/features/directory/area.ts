import type { Area } from '@/core/feature/area';
import { setCardSource } from '@/ui/people/cardSource';

import { cardSource } from './card/cardSource';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { useDirectoryHub } from './useDirectoryHub';

export const directoryArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  // the account's picture may be the card's
  install: () =>
    setCardSource({
      read: () => cardSource.read(),
      subscribe: (listener) => cardSource.subscribe(listener),
      refresh: () => cardSource.refresh(),
    }),
  useHub: () => useDirectoryHub(),
};
