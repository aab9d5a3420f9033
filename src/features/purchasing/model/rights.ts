/*
 * Derives what an account may see and do from its roles and permissions. An owner passes every
 * permission check without holding the permission, and a null home passes none.
 */
import type { PoHome } from '../data/account';

type Permission = 'tasks.view' | 'tasks.create' | 'po.view' | 'permits.view';

export const isPoOwner = (home: PoHome | null): boolean => home?.roles.includes('owner') ?? false;
export const isBdOrOwner = (home: PoHome): boolean => isPoOwner(home) || home.roles.includes('bd');
export const poMay = (home: PoHome | null, permission: Permission): boolean =>
  isPoOwner(home) || (home?.permissions.includes(permission) ?? false);

const PO_TABS = [
  { key: 'today', needs: null },
  { key: 'tasks', needs: 'tasks.view' },
  { key: 'orders', needs: 'po.view' },
  { key: 'permits', needs: 'permits.view' },
  { key: 'registration', needs: 'permits.view' },
] as const;
export type PoTab = (typeof PO_TABS)[number]['key'];

/**
 * A null home still gets the today tab, because that one needs no permission.
 */
export const poTabs = (home: PoHome | null): PoTab[] =>
  PO_TABS.filter(({ needs }) => !needs || poMay(home, needs)).map(({ key }) => key);
