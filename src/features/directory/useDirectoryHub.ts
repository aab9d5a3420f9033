import { useMemo } from 'react';

import type { HubOffer } from '@/core/feature/area';
import { useBootstrapBody } from '@/core/feature/useBootstrapBody';

import { CARD_PATH, DIRECTORY_PATH } from './links';
import { parseDirectoryBootstrap } from './served';

export function useDirectoryHub(): HubOffer {
  const { card = false, directory = false } = parseDirectoryBootstrap(useBootstrapBody()) ?? {};
  return useMemo(
    () => ({ people: { card: card ? CARD_PATH : null, directory: directory ? DIRECTORY_PATH : null } }),
    [card, directory],
  );
}
