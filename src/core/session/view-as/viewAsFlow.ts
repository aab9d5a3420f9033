import { singleFlight } from '@/core/async/once';
import { readAppLanguage } from '@/core/lang/appLanguage';
import { abortAllBffRequests } from '@/core/net/bff';
import { memoryKv } from '@/core/storage/memoryKv';
import { closeDb, openMemoryDb } from '@/core/storage/offlineDb';
import { setOfflineOwner } from '@/core/storage/offlineOwner';
import { flushQueryPersist, queryClient, setQueryCacheScope } from '@/core/storage/queryCache';
import { getVaultKv } from '@/core/storage/storage';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { recordOf, textOf } from '@/core/sync/record';
import { refreshSyncCounts } from '@/core/sync/syncEngine';
import { runTier0, runTier1 } from '@/core/sync/syncForeground';

import { cardProfile } from '../cardProfile';
import { getDeviceId } from '../device';
import { type Entitlements, getEntitlements, setEntitlements } from '../entitlements';
import { GRACE_KEY, refreshGraceLock } from '../grace';
import { captureSession, type SessionSnapshot, sessionStillCurrent } from '../sessionSnapshot';
import { persistedPart, type SessionState, useAuthStore } from '../sessionStore';
import { MIGRATION_MARKER_KEY } from '../sign-in/migrationMarker';
import { appAuthFetch } from '../tokens/appAuth';
import { type CredentialLockHandle, switchGeneration, takeCredentialLock } from '../tokens/credentialLock';
import {
  isViewingAs,
  setOwnerPersisted,
  setViewAsExiter,
  setViewAsRenewer,
  setViewAsStores,
  useViewAs,
  viewAsDb,
  type ViewAsState,
  type ViewAsStores,
} from './viewAs';
import {
  askAsOwner,
  mayViewAs,
  viewAsJobTitle,
  viewAsName,
  type ViewAsPerson,
  viewAsRefusal,
  ViewAsStartFailed,
} from './viewAsPeople';

type Target = NonNullable<ViewAsState['target']>;

interface Grant {
  readonly id: string;
  readonly secret: string;
  readonly expiresAt: string | null;
  readonly accessToken: string;
}

/** What the owner gets back at the end. Nothing else of theirs is touched: the phone keeps it as it was. */
interface OwnerSnapshot {
  readonly session: Pick<SessionState, 'user' | 'permissions' | 'brands' | 'accessToken' | 'refreshToken'>;
  readonly entitlements: Entitlements;
}

let owner: OwnerSnapshot | null = null;

function snapshotOwner(): OwnerSnapshot {
  const { user, permissions, brands, accessToken, refreshToken } = useAuthStore.getState();
  return { session: { user, permissions, brands, accessToken, refreshToken }, entitlements: getEntitlements() };
}

/** Answers for whoever was there before are dropped. */
function leaveSession(lock: CredentialLockHandle): void {
  abortAllBffRequests();
  switchGeneration(lock);
}

function showSession(session: Partial<SessionState>): void {
  useAuthStore.setState(({ sessionGen }) => ({ ...session, sessionGen: sessionGen + 1 }));
  refreshSyncCounts();
}

/** Empty, but for what the gates before the app ask about the owner. */
function createMemoryStores(): ViewAsStores {
  const kv = memoryKv();
  for (const key of [GRACE_KEY, MIGRATION_MARKER_KEY]) {
    const text = getVaultKv()?.getString(key);
    if (text !== undefined) kv.set(key, text);
  }
  return { kv, db: openMemoryDb() };
}

/** The bootstrap's word, where there is one, on who the employee is. */
function viewedProfile({ id, name }: Target) {
  const { user, ...rights } = cardProfile(id, { phone: null, mustChangePw: false });
  return { ...rights, user: { ...user, full_name: user.full_name || name } };
}

function enter(lock: CredentialLockHandle, target: Target, grant: Grant): void {
  leaveSession(lock);
  flushQueryPersist();
  const stores = createMemoryStores();
  closeDb();
  owner = snapshotOwner();
  setOwnerPersisted(persistedPart(useAuthStore.getState()));
  const { id: grantId, secret: grantSecret, expiresAt } = grant;
  useViewAs.setState({ active: true, target, grantId, grantSecret, expiresAt });
  setViewAsStores(stores);
  setOfflineOwner(target.id);
  setQueryCacheScope(`view-as:${target.id}`);
  showSession({ ...viewedProfile(target), accessToken: grant.accessToken, refreshToken: null });
}

function leave(lock: CredentialLockHandle): void {
  leaveSession(lock);
  const db = viewAsDb();
  setViewAsStores(null);
  try {
    db?.close();
  } catch {
    // nothing in it is needed any more
  }
  const { session, entitlements } = owner ?? {};
  showSession({ ...session });
  useViewAs.setState({ active: false, target: null, grantId: null, grantSecret: null, expiresAt: null });
  setOwnerPersisted(null);
  owner = null;
  setQueryCacheScope(session?.user?.id ?? null);
  if (entitlements) setEntitlements(entitlements);
  refreshGraceLock();
  useAuthStore.setState({}); // stored from the live session again
}

/** Tells the screens to forget what they have drawn. */
const endSwitch = () => useViewAs.setState(({ epoch }) => ({ epoch: epoch + 1 }));

/** Not awaited by anybody: a grant also ends by itself. */
const endGrant = (id: string, secret: string) =>
  void appAuthFetch('/view-as/end', { body: { grant_id: id, grant_secret: secret } });

/** Back to the owner's own session. Waits for the credential lock. */
export async function exitViewAs(): Promise<void> {
  if (!isViewingAs()) return;
  const lock = await takeCredentialLock();
  const { active, grantId, grantSecret } = useViewAs.getState();
  try {
    if (!active) return; // somebody else was first
    leave(lock);
  } finally {
    lock.release();
  }
  endSwitch();
  if (grantId && grantSecret) endGrant(grantId, grantSecret);
}

async function askForGrant(employeeId: string): Promise<Grant> {
  const answer = await askAsOwner('/view-as/start', { body: { employee_id: employeeId } });
  const body = recordOf(answer.body);
  const [id, secret, accessToken] = ['grant_id', 'grant_secret', 'access_token'].map((name) => textOf(body[name]));
  if (answer.status !== 200 || !id || !secret || !accessToken) throw viewAsRefusal(answer);
  return { id, secret, accessToken, expiresAt: textOf(body['expires_at']) };
}

async function switchTo(target: Target, grant: Grant, before: SessionSnapshot): Promise<void> {
  const lock = await takeCredentialLock();
  try {
    // signed out, or looking at somebody else by now
    if (!sessionStillCurrent(before)) throw new ViewAsStartFailed('unavailable');
    enter(lock, target, grant);
  } finally {
    lock.release();
  }
}

/** The first data. Without it the screens show what they show on a new phone. */
async function fetchViewed(target: Target, isStillViewed: () => boolean): Promise<void> {
  const bootstrap = await fetchBootstrap();
  if (!isStillViewed()) return;
  useAuthStore.setState(viewedProfile(target));
  void runTier0({ bootstrap })
    .then(runTier1)
    .catch(() => undefined);
}

/** Shows the app as `person` sees it. Throws `ViewAsStartFailed`, and then the owner's session is as it was. */
export async function startViewAs(person: ViewAsPerson): Promise<void> {
  await exitViewAs();
  const { user, sessionKind } = useAuthStore.getState();
  if (!mayViewAs(user, sessionKind)) throw new ViewAsStartFailed('forbidden');
  const before = captureSession();
  const grant = await askForGrant(person.id);
  const isStillViewed = () => useViewAs.getState().grantId === grant.id;

  const language = readAppLanguage();
  const target = { id: person.id, name: viewAsName(person, language), jobTitle: viewAsJobTitle(person, language) };
  try {
    await switchTo(target, grant, before);
  } catch (error) {
    if (isStillViewed()) await exitViewAs();
    else endGrant(grant.id, grant.secret);
    throw error;
  }
  await fetchViewed(target, isStillViewed).catch(() => undefined);
  if (!isStillViewed()) return;
  queryClient.clear();
  endSwitch();
}

async function renew(): Promise<string | null> {
  const { active, grantId, grantSecret } = useViewAs.getState();
  if (!active || !grantId || !grantSecret) return null;
  const body = { grant_id: grantId, grant_secret: grantSecret, device_id: getDeviceId() };
  const answer = await appAuthFetch('/view-as/renew', { body });
  if (useViewAs.getState().grantId !== grantId) return null;
  const accessToken = answer.status === 200 ? textOf(recordOf(answer.body)['access_token']) : null;
  if (accessToken) useAuthStore.getState().setAccessToken(accessToken);
  // not awaited: it needs the credential lock, which whoever waits for this token may hold
  else if (answer.status === 401 || answer.status === 400) void exitViewAs();
  return accessToken;
}

setViewAsExiter(exitViewAs);
setViewAsRenewer(singleFlight(() => renew().catch(() => null)));
