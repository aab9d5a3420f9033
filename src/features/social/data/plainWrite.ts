import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { WriteMethod } from '@/core/feature/pathSource';

import type { SocialSource } from './socialSource';

/** A setting, a removal, or a step that a record takes once: sent again it does no harm. */
export const plainWrite = (source: SocialSource, method: WriteMethod, path: string, body?: object) =>
  ({
    method,
    path,
    body: body ?? {},
    repeat: 'harmless',
    via: () => source.write(method, path, body),
  }) satisfies OnlineWrite;
