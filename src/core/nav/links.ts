import { pathOf } from '@/core/net/paths';
import type { SessionKind } from '@/core/session/tokens/accessToken';

import { type EntityRef, parsePushData, type PushData, splitRef } from './pushData';

/** Where a notification leads that has no place of its own. */
export const INBOX_PATH = '/inbox';

/** Who taps. */
export interface PushOptions {
  /** Holds the "crm" entitlement. */
  readonly crmActive: boolean;
  readonly isFounder: boolean;
  readonly sessionKind: SessionKind;
  /** Whether the server offers a capability to the employee. */
  serves(capability: string): boolean;
  /** Whether this build has a screen at the path. */
  resolves(path: string): boolean;
}

/** The path that a notification opens; null leads to the inbox. */
export type PushLink = (push: PushData, ref: EntityRef | null, options: PushOptions) => string | null;

/**
 * An area's notifications: by kind (`payslip.ready`), by the first word of it (`news.*`), or whatever their kind by what
 * they are about (`campaign:*`).
 */
export type PushLinks = Readonly<Record<string, PushLink>>;

/** The usual link: to the thing that the notification is about, if it is of that type. */
export const linkToRef =
  (type: string, base: string, otherwise: string | null = null): PushLink =>
  (_, ref) =>
    ref?.type === type ? pathOf(base, ref.id) : otherwise;

/** For the plain-word kinds of older servers: only sessions of the older app have the screens behind them. */
export const linkForLegacy =
  (path: (push: PushData) => string): PushLink =>
  (push, _ref, { sessionKind }) =>
    sessionKind === 'legacy' ? path(push) : null;

/** They tell the app something, and open nothing even when they carry words. */
export const SILENT_KINDS: readonly string[] = [
  'session.revoked',
  'entitlements.changed',
  'permissions-changed',
  'profile-changed',
];

const CRM_KIND = /^(visit|shift|crm|anomaly)($|[-._:])/i;

/** Notifications of field work, which only employees who do it should see. */
export const isCrmPushKind = (kind: string): boolean => CRM_KIND.test(kind);
export const shouldHandlePushKind = (kind: string, crmActive: boolean): boolean => crmActive || !isCrmPushKind(kind);

export function createPushLinks() {
  const links = new Map<string, PushLink>();

  const linkOf = (kind: string, ref: EntityRef | null): PushLink | undefined =>
    links.get(kind) ?? links.get(`${ref?.type}:*`) ?? links.get(`${kind.split('.', 1)[0]}.*`);

  /** Null without a place of its own, or without a screen there. */
  function placeOf(push: PushData, options: PushOptions): string | null {
    const ref = splitRef(push.entity_ref);
    const path = linkOf(push.kind, ref)?.(push, ref, options);
    return path && options.resolves(path.replace(/\?.*/s, '')) ? path : null;
  }

  return {
    addPushLinks(area: PushLinks): void {
      for (const [kind, link] of Object.entries(area)) links.set(kind, link);
    },
    placeOf,
    /** The path that a tapped notification opens, or null when it opens nothing. */
    pushRoute(data: unknown, options: PushOptions): string | null {
      const push = parsePushData(data);
      if (!push || push.silent || SILENT_KINDS.includes(push.kind)) return null;
      return shouldHandlePushKind(push.kind, options.crmActive) ? (placeOf(push, options) ?? INBOX_PATH) : null;
    },
  };
}

export const { addPushLinks, placeOf, pushRoute } = createPushLinks();

/** Whether the app has a screen at the path, and one that may be opened from outside. */
export function manifestResolves(
  path: string,
  allowGuarded: boolean,
  resolve: (path: string) => { readonly guarded: boolean } | null,
): boolean {
  const entry = resolve(path);
  return entry !== null && (allowGuarded || !entry.guarded);
}
