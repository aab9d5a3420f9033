import type { RepAccount } from '../data/account';
import type { NewRepRequest, RepChanges } from '../data/accountWrites';

/** What both forms hold. The role is an id on the one, and a code on the other. */
export interface AccountForm {
  readonly username: string;
  readonly full_name: string;
  readonly phone: string;
  readonly email: string;
  readonly province: string;
  readonly language: string;
  readonly role: string | null;
  readonly brands: readonly string[];
  readonly manager_id: string | null;
  readonly is_active: boolean;
}

export const BLANK: AccountForm = {
  username: '',
  full_name: '',
  phone: '',
  email: '',
  province: '',
  language: 'ar',
  role: null,
  brands: [],
  manager_id: null,
  is_active: true,
};

export const formOf = (account: RepAccount): AccountForm => ({
  username: account.username,
  full_name: account.full_name,
  phone: account.phone ?? '',
  email: account.email ?? '',
  province: account.province ?? '',
  language: account.language,
  role: account.role_id,
  brands: account.brand_scope,
  manager_id: account.manager_id,
  is_active: account.is_active,
});

/** What was typed stays, since a failed save reads the account again. The rest follows the server. */
export function renewed(form: AccountForm, before: RepAccount, account: RepAccount): AccountForm {
  const old = formOf(before);
  const isTyped = ([name, value]: [string, unknown]) =>
    JSON.stringify(value) !== JSON.stringify(old[name as keyof AccountForm]);
  return { ...formOf(account), ...Object.fromEntries(Object.entries(form).filter(isTyped)) };
}

/** Null without a name. An emptied field clears its column. */
export function changesOf(id: string, form: AccountForm): RepChanges | null {
  const full_name = form.full_name.trim();
  if (!full_name) return null;
  const { language, role: role_id, brands, manager_id, is_active } = form;
  const [phone, email, province] = [form.phone, form.email, form.province].map((text) => text.trim() || null);
  return { id, full_name, phone, email, province, language, role_id, brand_scope: [...brands], manager_id, is_active };
}

/** Nobody could sign in with it. */
export const hasBlank = ({ username }: Pick<AccountForm, 'username'>): boolean => /\s/.test(username.trim());

/** Null without a name, or without a username that can be signed in with. */
export function requestOf(form: AccountForm): NewRepRequest | null {
  const [username, full_name] = [form.username.trim().toLowerCase(), form.full_name.trim()];
  if (!username || !full_name || hasBlank(form)) return null;
  const [phone, email, province] = [form.phone, form.email, form.province].map((text) => text.trim() || undefined);
  return {
    username,
    full_name,
    role_code: form.role ?? '',
    phone,
    email,
    province,
    brand_ids: form.brands.length > 0 ? form.brands : undefined,
    manager_id: form.manager_id ?? undefined,
    language: form.language,
  };
}
