import type { RepAccount } from '../data/account';
import { summarizePermissions } from './summarizePermissions';

export function initialOf({ full_name: name, username }: Pick<RepAccount, 'full_name' | 'username'>): string {
  const [letter = '?'] = name.trim() || username.trim();
  return letter.toUpperCase();
}

function accessOf(permissions: readonly string[]): string {
  const { wildcard, count, modules } = summarizePermissions(permissions);
  return wildcard ? '* full access' : `${count} permissions · ${modules.length} modules`;
}

/** What the last line of a row says; null is left out. */
export function aboutOf({ role, brand_scope: brands, manager }: RepAccount) {
  const under = manager?.full_name ?? manager?.username;
  return {
    access: role && accessOf(role.permissions),
    brands: brands.length > 0 ? `${brands.length} brand${brands.length === 1 ? '' : 's'}` : null,
    manager: under?.split(/\s+/, 1)[0] ?? null,
  };
}
