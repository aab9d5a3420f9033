import { isRecord, listOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';

const textsOf = (value: unknown): string[] => listOf(value, textOf);

export function roleOf(value: unknown) {
  const row = recordOf(value);
  const id = textOf(row['id']);
  if (!id) return null;
  return {
    id,
    code: textOf(row['code']) ?? '',
    name: textOf(row['name']) ?? '',
    description: textOf(row['description']),
    permissions: textsOf(row['permissions']),
    is_system: row['is_system'] === true,
  };
}

export function accountOf(value: unknown) {
  const row = recordOf(value);
  const id = textOf(row['id']);
  if (!id) return null;
  const manager = isRecord(row['manager']) ? row['manager'] : null;
  return {
    id,
    username: textOf(row['username']) ?? '',
    full_name: textOf(row['full_name']) ?? '',
    phone: textOf(row['phone']),
    email: textOf(row['email']),
    language: textOf(row['language']) ?? 'ar',
    province: textOf(row['province']),
    is_active: row['is_active'] !== false,
    /** Ids of brands. */
    brand_scope: textsOf(row['brand_scope']),
    role_id: textOf(row['role_id']),
    manager_id: textOf(row['manager_id']),
    role: roleOf(row['role']),
    manager: manager && { full_name: trimmedOf(manager['full_name']), username: trimmedOf(manager['username']) },
  };
}
/** Somebody of the older sign-in, with a username and a password. */
export type RepAccount = NonNullable<ReturnType<typeof accountOf>>;

export function brandOf(value: unknown) {
  const { id, name } = recordOf(value);
  return typeof id === 'string' ? { id, name: textOf(name) ?? '' } : null;
}

export const rowsOf =
  <Row>(parse: (row: unknown) => Row | null) =>
  (body: unknown): Row[] | null =>
    Array.isArray(body) ? listOf(body, parse) : null;
