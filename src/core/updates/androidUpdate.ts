import { servers } from '@/core/net/servers';
import { installedRuntimeVersion } from '@/platform/updates/installedRuntimeVersion';

import { compareRuntimeVersions } from './compareRuntimeVersions';

/** The newest native build that there is. Raise it with the runtime version in `app.config.ts`. */
export const LATEST_ANDROID_RUNTIME = '1.1.0-native-9';
/** The page with the newest build. */
export const ANDROID_DOWNLOAD_URL = `${servers.downloads}/`;

/** Versions that cannot be compared bother nobody. */
export const androidUpdateWanted = (platform: string, installedRuntime: string | null): boolean =>
  platform === 'android' && compareRuntimeVersions(installedRuntime, LATEST_ANDROID_RUNTIME) === -1;

/** Whether the phone lacks what only a new native build brings. */
export const needsAndroidUpdate = (): boolean => androidUpdateWanted('android', installedRuntimeVersion());
