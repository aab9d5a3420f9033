import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import { clearPushSkipMarks, REGISTER_MARK_KEY } from '@/core/push/pushToken';
import { bootKv } from '@/core/storage/storage';
import { parseJson } from '@/core/storage/vault';
import { postToBff } from '@/core/sync/outbox/postToBff';
import { clock } from '@/platform/clock/clock';
import { installedRuntimeVersion } from '@/platform/updates/installedRuntimeVersion';

import { authPorts } from '../authPorts';
import { getDeviceId } from '../device';
import { fnv1a32 } from '../saved-accounts/fnv1a32';
import { useAuthStore } from '../sessionStore';
import { useVaultStatus } from '../vaultStatus';
import { isViewingAs } from '../view-as/viewAs';

export const REGISTER_INTERVAL_MS = 86_400_000;

type Registration = 'skipped' | 'registered' | 'terminal' | 'must_change_pw' | 'failed';

interface RegisterOptions {
  /** Also when nothing has changed since the last time. */
  force?: boolean;
  /** Null for a phone without one; when it is not given, the phone is asked. */
  pushToken?: string | null;
  now?: () => number;
}

/** The server refuses a phone whose employee has to change the password first. */
function mayRegister(): boolean {
  const { isAuthenticated, sessionKind, user } = useAuthStore.getState();
  const mustChange = user?.must_change_pw || useVaultStatus.getState().mustChangePassword;
  return !isViewingAs() && isAuthenticated && sessionKind === 'card' && !mustChange;
}

const tokenMark = (pushToken: string | null): string => (pushToken ? fnv1a32(pushToken) : '-');

function isRegistered(token: string, now: number): boolean {
  const mark = parseJson(bootKv.getString(REGISTER_MARK_KEY)) as { at?: unknown; token?: unknown } | null | undefined;
  return typeof mark?.at === 'number' && mark.token === token && now - mark.at < REGISTER_INTERVAL_MS;
}

function failureOf(error: unknown): Registration {
  if (!isBffError(error)) return 'failed';
  if (error.terminal) return 'terminal';
  return error.status === 403 && error.details['reason'] === 'must_change_pw' ? 'must_change_pw' : 'failed';
}

/** Tells the servers where to send this employee's notifications: once a day, and whenever the address changes. */
export async function registerDevice({
  force = false,
  pushToken,
  now = clock.now,
}: RegisterOptions = {}): Promise<Registration> {
  if (!mayRegister()) return 'skipped';
  const at = now();
  const address =
    pushToken === undefined
      ? await authPorts()
          .pushToken()
          .catch(() => null)
      : pushToken;
  const token = tokenMark(address);
  if (!force && isRegistered(token, at)) return 'skipped';
  try {
    const device = { device_id: getDeviceId(), platform: 'android', runtime_version: installedRuntimeVersion() ?? '' };
    await postToBff(bffFetch, '/devices/register', { ...device, push_token: address });
  } catch (error) {
    return failureOf(error);
  }
  try {
    bootKv.set(REGISTER_MARK_KEY, JSON.stringify({ at, token }));
  } catch {
    // it is registered once more
  }
  return 'registered';
}

/** The next registration is sent in any case. */
export const clearRegisterMark = clearPushSkipMarks;
