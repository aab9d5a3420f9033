/** Named settings that the server keeps for an employee, such as the language. */
export type Preferences = Readonly<Record<string, unknown>>;

export interface PreferencePorts {
  /** Shows the change on the phone at once. */
  applyLocal?(prefs: Preferences): void;
  /** Puts the change into the outbox. Throws `vault_unavailable` when there is none. */
  enqueue(prefs: Preferences): void;
  /** Sends the change now. */
  direct(prefs: Preferences): Promise<unknown>;
  /** What could be neither queued nor sent yet. */
  readPending(): Preferences | null;
  writePending(prefs: Preferences | null): void;
}

const isVaultClosed = (error: unknown): boolean => error instanceof Error && error.message === 'vault_unavailable';

function dropPending(ports: PreferencePorts, isSettled: (name: string, value: unknown) => boolean): void {
  const pending = Object.entries(ports.readPending() ?? {});
  const left = pending.filter(([name, value]) => !isSettled(name, value));
  if (left.length < pending.length) ports.writePending(left.length > 0 ? Object.fromEntries(left) : null);
}

/** Answers whether the server has them. What was chosen anew in the meantime stays pending. */
async function send(prefs: Preferences, ports: PreferencePorts): Promise<boolean> {
  try {
    await ports.direct(prefs);
  } catch {
    return false;
  }
  dropPending(ports, (name, value) => name in prefs && JSON.stringify(value) === JSON.stringify(prefs[name]));
  return true;
}

/** Saves preferences also while the outbox is closed, as in the first minutes after a sign-in. */
export async function writePrefs(prefs: Preferences, ports: PreferencePorts): Promise<'queued' | 'sent' | 'pending'> {
  try {
    ports.applyLocal?.(prefs);
  } catch {
    // the server's answer will show it
  }
  try {
    ports.enqueue(prefs);
    // an older choice that was sent later would win
    dropPending(ports, (name) => name in prefs);
    return 'queued';
  } catch (error) {
    if (!isVaultClosed(error)) throw error;
  }
  // first, since the app may be closed before the answer comes
  ports.writePending({ ...ports.readPending(), ...prefs });
  return (await send(prefs, ports)) ? 'sent' : 'pending';
}

/** Answers whether nothing is left to send. */
export async function retryPendingPrefs(ports: PreferencePorts): Promise<boolean> {
  const pending = ports.readPending();
  if (!pending) return true;
  try {
    ports.enqueue(pending);
    ports.writePending(null);
    return true;
  } catch (error) {
    if (!isVaultClosed(error)) return false;
  }
  return (await send(pending, ports)) && ports.readPending() === null;
}
