import { applicationId, nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { modelName } from 'expo-device';

import type { AppFacts } from './port';

export const appFacts: AppFacts = {
  id: applicationId ?? '',
  version: nativeApplicationVersion,
  build: nativeBuildVersion,
  model: modelName,
};
