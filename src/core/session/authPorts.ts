import type { Language } from '@/core/lang/i18n';

/** What follows a sign-in. Each of these stands on the session itself, so none can be imported here. */
export interface AuthPorts {
  applyLanguage(language: Language): Promise<unknown>;
  /** Fetches the bootstrap and the collections that come first. */
  bootstrap(): Promise<unknown>;
  pushToken(): Promise<string | null>;
}

let defaults: AuthPorts = {
  applyLanguage: async () => undefined,
  bootstrap: async () => undefined,
  pushToken: async () => null,
};
let ports = defaults;

export const authPorts = (): AuthPorts => ports;

/** Replaces some of the ports until the next call; the others are the app's own again. */
export function setAuthPorts(part: Partial<AuthPorts> | null): void {
  ports = { ...defaults, ...part };
}

/** The app's own ports, once at start-up. */
export function installAuthPorts(own: AuthPorts): void {
  defaults = own;
  setAuthPorts(null);
}
