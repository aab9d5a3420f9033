import { create } from 'zustand';

import type { Database } from '@/platform/db/port';
import type { Store } from '@/platform/key-value/store';

/** What every lower layer must know while an owner looks at the app as another employee. Nothing is stored. */
export interface ViewAsState {
  active: boolean;
  target: { id: string; name: string; jobTitle: string | null } | null;
  grantId: string | null;
  /** Proves the grant to the server. */
  grantSecret: string | null;
  expiresAt: string | null;
  /** Raised after every start and every exit, once the switch is complete. */
  epoch: number;
  /** When a write was last refused. */
  noticeAt: number;
}

export const useViewAs = create<ViewAsState>(() => ({
  active: false,
  target: null,
  grantId: null,
  grantSecret: null,
  expiresAt: null,
  epoch: 0,
  noticeAt: 0,
}));

export const isViewingAs = (): boolean => useViewAs.getState().active;
export const noteViewOnly = (): void => useViewAs.setState({ noticeAt: Date.now() });

export class ViewOnlyError extends Error {
  override name = 'ViewOnlyError';
  readonly code = 'view_only';
  readonly status = 403;
  readonly details = { reason: 'view_only' };
  constructor() {
    super('view_only');
  }
}

export function refuseIfViewing(): void {
  if (!isViewingAs()) return;
  noteViewOnly();
  throw new ViewOnlyError();
}

/** `body` is the details record of the server's answer. */
export const isViewOnlyAnswer = (status: number, body: unknown): boolean =>
  status === 403 && typeof body === 'object' && body !== null && 'reason' in body && body.reason === 'view_only';

export interface ViewAsStores {
  kv: Store;
  db: Database;
}

let stores: ViewAsStores | null = null;
let ownerPersisted: object | null = null;
let renew: () => Promise<string | null> = async () => null;
let exit: () => Promise<void> = async () => undefined;

export function setViewAsStores(next: ViewAsStores | null): void {
  stores = next;
}
export const viewAsKv = (): Store | null => stores?.kv ?? null;
export const viewAsDb = (): Database | null => stores?.db ?? null;

/** The owner's part of the stored session, which must not become the viewed employee's. */
export function setOwnerPersisted(record: object | null): void {
  ownerPersisted = record;
}
export const ownerPersistedWhileViewing = (): object | null => (isViewingAs() ? ownerPersisted : null);

export function setViewAsRenewer(renewer: () => Promise<string | null>): void {
  renew = renewer;
}
export const renewViewAsToken = (): Promise<string | null> => renew();

export function setViewAsExiter(exiter: () => Promise<void>): void {
  exit = exiter;
}
export const requestExitViewAs = (): Promise<void> => exit();
