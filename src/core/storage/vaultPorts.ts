import type { VaultPorts } from '@/platform/vaultPorts';

interface SessionPort {
  clearRefreshToken(): void;
}
type InjectedPorts = VaultPorts & { session?: SessionPort };

declare global {
  /** Set before the first module loads, where there is no phone: the browser and tests. Null means no ports. */
  var __tarvoVaultPorts: InjectedPorts | null | undefined;
}

export const isPhoneRuntime = (): boolean => globalThis.navigator?.product === 'ReactNative';

let native: VaultPorts | null | undefined;

function loadNative(): VaultPorts | null {
  if (!isPhoneRuntime()) return null;
  try {
    return (require('@/platform/vaultPorts') as { hostVaultPorts: VaultPorts }).hostVaultPorts;
  } catch {
    return null;
  }
}

export function getVaultPorts(): InjectedPorts | null {
  if (globalThis.__tarvoVaultPorts !== undefined) return globalThis.__tarvoVaultPorts;
  if (native === undefined) native = loadNative();
  return native;
}

let session: SessionPort | null = null;
let clearWhenKnown = false;

/** The refresh credential stands above this folder and makes itself known when it loads. */
export function setSessionPort(port: SessionPort | null): void {
  session = port;
  if (port && clearWhenKnown) port.clearRefreshToken();
  clearWhenKnown = false;
}

const registeredSession: SessionPort = {
  clearRefreshToken() {
    if (session) session.clearRefreshToken();
    else clearWhenKnown = true;
  },
};

export const getSessionPort = (): SessionPort => globalThis.__tarvoVaultPorts?.session ?? registeredSession;
