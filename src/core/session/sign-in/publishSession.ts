import { readAppLanguage } from '@/core/lang/appLanguage';
import { dispatchLock } from '@/core/lock/lockStore';
import { abortAllBffRequests } from '@/core/net/bff';
import { accountSwitchShred, isAccountSwitchError, needsAccountSwitch } from '@/core/storage/accountSwitch';
import { getDb } from '@/core/storage/offlineDb';
import { openVaultKv } from '@/core/storage/storage';
import { acquireVaultFiles } from '@/core/storage/vaultFilesHold';
import { ensureOfflineOwner } from '@/core/sync/ownership';

import { authPorts } from '../authPorts';
import { boundary } from '../boundary';
import { cardProfile } from '../cardProfile';
import { hasSignedInBefore, markSignedIn, phoneOwner } from '../device';
import { type GraceAnswer, renewGraceFromAuth, setGraceSessionKind } from '../grace';
import { useAuthStore } from '../sessionStore';
import { wipeRecords } from '../sign-out/wipeRecords';
import { saveRefreshToken } from '../tokens/credential';
import {
  type CredentialLockHandle,
  isCurrentGeneration,
  sessionGeneration,
  switchGeneration,
} from '../tokens/credentialLock';
import { setTrackedRep } from '../tracking';
import { setMustChangePassword, useVaultStatus } from '../vaultStatus';
import { type LoginOutcome, tryAgain } from './loginOutcome';
import { clearMigrationMarker, reownLegacyVault, writeMigrationMarker } from './migrationMarker';
import { schedulePostSignIn } from './postSignIn';
import { keepAccountPhone } from './storedAccount';

/** The server's answer to a right phone number and password. */
export interface CardLoginAnswer extends GraceAnswer {
  readonly employee_id: string;
  readonly access_token: string;
  readonly refresh_token: string;
  readonly must_change_pw?: unknown;
  readonly preferred_language?: unknown;
}

export interface CardSignIn {
  readonly body: CardLoginAnswer;
  /** When the server answered. */
  readonly serverTime: string | null;
  readonly phone: string;
  /** The user has chosen a language on the sign-in screen. */
  readonly languagePicked: boolean;
  /** The same person's older session: its data stays. */
  readonly migrateFrom?: { readonly legacyId: string; readonly legacyToken: string | null } | null;
  /** False keeps somebody else's data where it is, and fails. */
  readonly allowSwitch?: boolean;
}

/** Ends a sign-in that may be tried again. */
class NotNow extends Error {}

function orNotNow<T>(code: string, step: () => T): T {
  try {
    return step();
  } catch {
    throw new NotNow(code);
  }
}

function quietly(step: () => unknown): void {
  try {
    step();
  } catch (error) {
    if (isAccountSwitchError(error)) throw error;
  }
}

/** The previous owner's data goes before anything of the next one comes. */
function takeOverPhone(lock: CredentialLockHandle, employeeId: string): void {
  switchGeneration(lock);
  abortAllBffRequests();
  if (needsAccountSwitch(employeeId)) accountSwitchShred(employeeId, { legacy: false });
  lock.generation = sessionGeneration();
  useAuthStore.getState().logout({ keepCredential: true });
  boundary('login.after_switch');
}

function install({ body, serverTime, phone }: CardSignIn, mustChangePw: boolean): void {
  const { employee_id: employeeId, access_token: accessToken, refresh_token: refreshToken } = body;
  const { isAuthenticated, user } = useAuthStore.getState();
  const isSameUser = isAuthenticated && user?.id === employeeId;
  const profile = cardProfile(employeeId, { phone, mustChangePw });
  quietly(() => ensureOfflineOwner(employeeId));
  quietly(() => keepAccountPhone(phone));
  // before the gates look: without a grant they would show the phone as offline for too long
  renewGraceFromAuth({ ...body, server_time: serverTime });
  useAuthStore.getState().setSession({ ...profile, accessToken, refreshToken, sessionKind: 'card', phone });
  setMustChangePassword(mustChangePw);
  if (isSameUser) dispatchLock({ type: 'app_unlocked' });
  setGraceSessionKind('card');
  useVaultStatus.setState({ signedOut: null });
  setTrackedRep(employeeId);
}

async function publish(lock: CredentialLockHandle, signIn: CardSignIn, mustChangePw: boolean): Promise<void> {
  const { body, migrateFrom, allowSwitch = true } = signIn;
  const { employee_id: employeeId, refresh_token: token } = body;
  const owner = phoneOwner();
  const older = migrateFrom && migrateFrom.legacyId === owner ? migrateFrom : null;
  if (owner && owner !== employeeId && allowSwitch && !older) takeOverPhone(lock, employeeId);

  if (older) writeMigrationMarker({ ...older, employeeId });
  else orNotNow('vault_unavailable', () => openVaultKv(employeeId));
  wipeRecords.endWipe(); // one that could not end must not take the new session with it
  quietly(getDb);
  boundary('login.after_vault');

  const isCurrent = () => isCurrentGeneration(lock.generation);
  await saveRefreshToken({ userId: employeeId, token }, { stillValid: isCurrent });
  if (!isCurrent()) throw new NotNow('session_changed');
  boundary(older ? 'migrate.before_publish' : 'login.after_credential');

  // nothing waits from here on, so nobody sees half of a session
  if (older && !orNotNow('vault_unavailable', () => reownLegacyVault(older.legacyId, employeeId))) {
    throw new NotNow('vault_unavailable');
  }
  install(signIn, mustChangePw);
  if (older) clearMigrationMarker();
  boundary('login.after_publish');
}

/** The language of the HR record, once: later the employee's own choice counts. May restart the app. */
async function speakTheirLanguage({ body, languagePicked }: CardSignIn): Promise<void> {
  const { employee_id: employeeId, preferred_language: language } = body;
  const isFirst = !hasSignedInBefore(employeeId);
  markSignedIn(employeeId);
  if (!isFirst || languagePicked || (language !== 'ar' && language !== 'en') || language === readAppLanguage()) return;
  await authPorts()
    .applyLanguage(language)
    .catch(() => undefined);
}

/**
 * Makes an answer of the sign-in function the phone's session. The caller holds the credential lock, which is released
 * here as soon as the session is there, or is not to be.
 */
export async function publishCardSession(lock: CredentialLockHandle, signIn: CardSignIn): Promise<LoginOutcome> {
  const { employee_id: employeeId, must_change_pw: due } = signIn.body;
  const mustChangePassword = due === true;
  const releaseFiles = await acquireVaultFiles('switch');
  lock.generation = sessionGeneration();
  try {
    await publish(lock, signIn, mustChangePassword);
  } catch (error) {
    if (error instanceof NotNow || isAccountSwitchError(error)) return tryAgain(error.message);
    throw error;
  } finally {
    releaseFiles();
    lock.release();
  }
  useAuthStore.getState().setLanguagePick(signIn.languagePicked ? readAppLanguage() : null);
  if (!mustChangePassword) schedulePostSignIn(employeeId);
  await speakTheirLanguage(signIn);
  return { ok: true, employeeId, mustChangePassword };
}
