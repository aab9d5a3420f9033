import Constants from 'expo-constants';

import type { AppFacts } from './port';

/** A page has no build number. */
export const appFacts: AppFacts = { version: Constants.expoConfig?.version ?? null, build: null, model: null };
