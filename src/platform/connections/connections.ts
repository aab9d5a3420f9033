import { requireOptionalNativeModule } from 'expo';

import type { Connections } from './port';

const native = requireOptionalNativeModule<{ resetConnections(hard: boolean): void }>('TarvoConnections');

export const connections: Connections = {
  available: native !== null,
  reset: (hard) => native?.resetConnections(hard),
};
