import { requireOptionalNativeModule } from 'expo';

/** Names the native build, which the servers and over-the-air updates go by. Nothing without the update service. */
export const installedRuntimeVersion = (): string | null =>
  requireOptionalNativeModule<{ runtimeVersion?: string }>('ExpoUpdates')?.runtimeVersion || null;
