import Constants from 'expo-constants';

import type { AppFacts } from './port';

/** A page has no identifier and no build number. */
export const appFacts: AppFacts = {
  id: 'web',
  version: Constants.expoConfig?.version ?? null,
  build: null,
  model: null,
};
