import { useMemo } from 'react';

import { listOf } from '@/core/feature/parse';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { BffError } from '@/core/net/BffError';
import { authedFetch } from '@/core/net/direct';
import { withQuery } from '@/core/net/paths';
import { useAuthStore } from '@/core/session/sessionStore';

import { accountOf, brandOf, type RepAccount, roleOf, rowsOf } from './account';
import { MANAGER_ROLE_CODES } from './managerRoles';

export const REPS = '/rest/v1/reps';
const ROLE_SELECT = 'id,code,name,description,permissions,is_system';
const REP_SELECT = `id,username,full_name,phone,email,language,province,is_active,brand_scope,role_id,manager_id,last_login_at,created_at,role:app_roles(${ROLE_SELECT}),manager:reps!manager_id(id,full_name,username)`;

const get = (path: string): Promise<unknown> => authedFetch(path, { headers: { Accept: 'application/json' } });
const [BRANDS, ROLES, ACCOUNTS] = [rowsOf(brandOf), rowsOf(roleOf), rowsOf(accountOf)];
const notFound = () => new BffError({ kind: 'http', status: 404, code: 'not_found' });

export function useBrands() {
  const query = { select: 'id,name,arabic_name,brand_code,is_active', is_active: 'eq.true', order: 'name.asc' };
  return useCachedRead(['brands-catalog'], withQuery('/rest/v1/brands', query), { parse: BRANDS, get });
}

export const useRoles = () =>
  useCachedRead(['app-roles'], withQuery('/rest/v1/app_roles', { select: ROLE_SELECT, order: 'name.asc' }), {
    parse: ROLES,
    get,
  });

export interface RepFilters {
  readonly active?: string;
  readonly search?: string;
  /** "all" stands for no filter, here and below. */
  readonly brandId?: string;
  /** "unassigned" finds those without one. */
  readonly managerId?: string;
  readonly role?: string;
}

/** Quoted, so that a comma or a bracket in the text ends no condition and adds none. */
export function searchCondition(text: string): string {
  const pattern = text.replaceAll(/[\\%_]/g, String.raw`\$&`);
  const value = `"*${pattern.replaceAll(/[\\"]/g, String.raw`\$&`)}*"`;
  return `(full_name.ilike.${value},username.ilike.${value})`;
}

const unlessAll = (value: string | undefined): string | null => (value && value !== 'all' ? value : null);

export function repsPath({ active, search = '', brandId, managerId }: RepFilters): string {
  const [brand, manager, text] = [unlessAll(brandId), unlessAll(managerId), search.trim()];
  return withQuery(REPS, {
    select: REP_SELECT,
    order: 'full_name.asc',
    limit: 200,
    is_active: active === 'true' || active === 'false' ? `eq.${active}` : null,
    or: text ? searchCondition(text) : null,
    brand_scope: brand && `cs.{${brand}}`,
    manager_id: manager && (manager === 'unassigned' ? 'is.null' : `eq.${manager}`),
  });
}

/** The accounts of the path that `passes` lets through. */
function useAccounts(key: readonly [string, ...unknown[]], path: string, passes: (account: RepAccount) => boolean) {
  const user = useAuthStore((session) => session.user?.id);
  const read = useCachedRead([...key, user], user ? path : null, { parse: ACCOUNTS, get, staleTime: 60_000 });
  return { ...read, data: read.data?.filter(passes) };
}

/** At most 200, by name; the role is looked for among these. */
export function useReps(filters: RepFilters = {}) {
  const role = unlessAll(filters.role);
  return useAccounts(['app-reps', filters], repsPath(filters), (account) => !role || account.role?.code === role);
}

/** Those who can have others under them. */
export const useManagers = () =>
  useAccounts(['app-managers'], repsPath({ active: 'true' }), ({ role }) => MANAGER_ROLE_CODES.has(role?.code ?? ''));

const ONE = (body: unknown) => accountOf(body);
async function getOne(path: string): Promise<unknown> {
  const [row] = listOf(await get(path), (each) => each);
  if (!row) throw notFound();
  return row;
}

export function useRep(id: string) {
  const path = useMemo(() => (id ? withQuery(REPS, { select: REP_SELECT, id: `eq.${id}` }) : null), [id]);
  return useCachedRead(['app-rep', id], path, { parse: ONE, get: getOne, staleTime: 30_000 });
}
