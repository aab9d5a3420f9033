import { randomInt, randomUUID } from 'node:crypto';

import { MANAGER_ROLE_CODES } from '../../../src/features/hr/accounts/data/managerRoles';
import type { Json, State } from '../area';
import { nowOf } from '../company/calendar';
import { type Row, type Table, tableOf, tablesOf } from '../hosted/tables';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { BRANDS, idOf, isFieldStaff, type Person } from '../people';

const ROLES: readonly (readonly [code: string, name: string, permissions: readonly string[]])[] = [
  ['owner', 'Owner', ['*']],
  ['admin', 'Administrator', ['users.manage', 'reports.view', 'events.manage', 'bonus.edit']],
  ['country_manager', 'Country manager', ['reports.view', 'events.view', 'events.manage', 'bonus.approve']],
  ['supervisor', 'Supervisor', ['reports.view', 'events.view', 'bonus.view']],
  ['team_leader', 'Team leader', ['reports.view', 'events.view']],
  ['hr_manager', 'HR', ['users.manage', 'reports.view']],
  ['medical_rep', 'Medical representative', ['events.view']],
  ['rep', 'Pharmacy representative', ['events.view']],
  ['read_only', 'Read only', []],
];
/** Only the owner gives these. */
const HIGHEST: ReadonlySet<unknown> = new Set(['owner', 'admin']);
const ROLE_OF: Readonly<Record<string, string>> = { pharmacy_line_rep: 'rep', hr: 'hr_manager' };
/** Noor was never given a role. */
const WITHOUT_ROLE = idOf(1011);

const roleId = (code: string) => `role-${code}-0000`;
const accountId = ({ id, legacyIds }: Person) => legacyIds[0] ?? id;

const mayManage = ({ permissions }: Person) => permissions.some((name) => name === '*' || name === 'users.manage');

function accountOf(state: State, person: Person): Row {
  const manager = state.people.get(person.manager ?? '');
  return {
    id: accountId(person),
    username: person.name.en.toLowerCase().replace(' ', '.'),
    full_name: person.name.en,
    phone: person.phone,
    email: null,
    language: person.language,
    province: null,
    is_active: person.blocked === null,
    brand_scope: person.brands.map(({ id }) => id),
    role_id: person.id === WITHOUT_ROLE ? null : roleId(ROLE_OF[person.role] ?? person.role),
    manager_id: manager ? accountId(manager) : null,
    last_login_at: null,
    created_at: `${person.startedOn}T06:00:00.000Z`,
  };
}

export function seedAccounts(state: State): void {
  const hasAccount = (person: Person) => isFieldStaff(person) || /^(owner|country_manager|hr)$/.test(person.role);
  const tables = tablesOf(state);
  const reps: Table = {
    rows: [...state.people.values()].filter(hasAccount).map((person) => accountOf(state, person)),
    mayWrite: (_, person) => mayManage(person),
    writable: [
      'full_name',
      'phone',
      'email',
      'province',
      'language',
      'role_id',
      'brand_scope',
      'manager_id',
      'is_active',
    ],
    unique: ['username'],
    relations: { app_roles: { from: 'role_id' }, 'reps!manager_id': { table: 'reps', from: 'manager_id' } },
  };
  tables.set('reps', reps);
  tables.set('app_roles', {
    rows: ROLES.map(([code, name, permissions]) => ({
      id: roleId(code),
      code,
      name,
      description: null,
      permissions,
      is_system: true,
    })),
  });
  const brands = BRANDS.map(({ id, name }) => ({
    id,
    name: name.en,
    arabic_name: name.ar,
    brand_code: id,
    is_active: true,
  }));
  const old = { id: 'b-herbana', name: 'Herbana', arabic_name: 'هيربانا', brand_code: 'b-herbana', is_active: false };
  tables.set('brands', { rows: [...brands, old] });
}

const SIGNS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const temporaryPassword = () =>
  Array.from({ length: 4 }, () => Array.from({ length: 4 }, () => SIGNS[randomInt(SIGNS.length)]).join('')).join('-');

const find = (state: State, table: string, column: string, value: unknown): Row | undefined =>
  tableOf(state, table).rows.find((row) => row[column] === value);

function newAccount(state: State, person: Person, wanted: Json): Row {
  const { username, full_name, role_code, manager_id = null, brand_ids = [], phone, email, province } = wanted;
  if (!username || !full_name || !role_code) refuse(422, 'username_full_name_role_required');
  if (find(state, 'reps', 'username', username)) refuse(409, 'username_taken');
  const role = find(state, 'app_roles', 'code', role_code) ?? refuse(422, 'role_not_found');
  if (HIGHEST.has(role_code) && person.role !== 'owner') refuse(403, 'forbidden_role_assignment');
  if (manager_id) {
    const manager = find(state, 'reps', 'id', manager_id) ?? refuse(422, 'manager_not_found');
    const code = find(state, 'app_roles', 'id', manager['role_id'])?.['code'];
    if (!MANAGER_ROLE_CODES.has(String(code))) refuse(422, 'manager_must_be_admin_role');
  }
  return {
    id: randomUUID(),
    username,
    full_name,
    phone: phone ?? null,
    email: email ?? null,
    province: province ?? null,
    language: wanted['language'] ?? 'ar',
    is_active: true,
    brand_scope: brand_ids,
    role_id: role['id'],
    manager_id,
    last_login_at: null,
    created_at: nowOf(state),
  };
}

const BASE = '/functions/v1/app-auth/admin';

/** These accounts are of the older sign-in: their passwords open nothing here. */
export const accountRoutes = [
  signedIn('POST', `${BASE}/create-rep`, ({ state, body, caller: { person } }) => {
    if (!mayManage(person)) refuse(403, 'forbidden');
    const rep = newAccount(state, person, body);
    const table = tableOf(state, 'reps');
    table.rows = [...table.rows, rep];
    return { body: { rep, temp_password: temporaryPassword() } };
  }),
  signedIn('POST', `${BASE}/reset-password`, ({ state, body, caller: { person } }) => {
    if (!mayManage(person)) refuse(403, 'forbidden');
    if (!find(state, 'reps', 'id', body['rep_id'])) refuse(404, 'not_found');
    return { body: { temp_password: temporaryPassword() } };
  }),
];
