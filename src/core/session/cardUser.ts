import { firstName as firstOf } from '@/core/format/names';
import type { Language } from '@/core/lang/i18n';

const ROLES = [
  'owner',
  'country_manager',
  'supervisor',
  'team_leader',
  'rep',
  'product_manager',
  'hr_manager',
  'admin',
  'brand_manager',
  'read_only',
  'medical_rep',
  'product_specialist',
  'graphic_designer',
  'office_staff',
] as const;
export type AppRole = (typeof ROLES)[number] | 'staff';

/** What HR calls a role, and how the app knows it. */
const ROLE_OF_CODE: ReadonlyMap<string, AppRole> = new Map<string, AppRole>([
  ...ROLES.map((role) => [role, role] as const),
  ['hr', 'hr_manager'],
  ['senior_medical_rep', 'rep'],
  ['pharmacy_line_rep', 'rep'],
]);

/** Each stands for the permission of the same name with points: `bonus.stock.view`. */
const FLAGS = [
  'vendaro_view',
  'ams_view',
  'advisor_view',
  'repzo_view',
  'bonus_view',
  'bonus_edit',
  'bonus_approve',
  'bonus_stock_view',
  'events_view',
  'events_manage',
  'reports_view',
  'users_manage',
  'vendaro_notify',
  'advisor_notify',
  'repzo_notify',
] as const;
export type PermissionFlags = Readonly<Record<(typeof FLAGS)[number], boolean>>;

/** The signed-in employee. */
export interface CardUser {
  readonly id: string;
  /** Older accounts only. */
  readonly tg_user_id: string | number | null;
  readonly username: string;
  readonly full_name: string;
  /** As signed in with; null while an owner looks at the app as this employee. */
  readonly phone: string | null;
  /** Null until the first bootstrap names it. */
  readonly role: AppRole | null;
  readonly language: Language;
  readonly province: string | null;
  readonly must_change_pw: boolean;
}

export interface UserBrand {
  readonly id: string;
  readonly name: string;
}

/** The part of the stored bootstrap that says who the employee is. */
export interface CardBootstrap {
  readonly employee?: {
    readonly name?: { readonly ar?: string | null; readonly en?: string | null } | null;
    readonly role_code?: string | null;
  } | null;
  readonly permissions?: { readonly flags?: readonly string[] | null } | null;
}

export function permissionsArrayToFlags(names: readonly string[]): PermissionFlags {
  const granted = (flag: string) => names.includes('*') || names.includes(flag.replaceAll('_', '.'));
  return Object.fromEntries(FLAGS.map((flag) => [flag, granted(flag)])) as PermissionFlags;
}

export const roleFromCode = (code: string | null | undefined): AppRole => ROLE_OF_CODE.get(code ?? '') ?? 'staff';

export const resolveCardRole = (code: unknown, fallback: AppRole | null = null): AppRole | null =>
  typeof code === 'string' && code.trim() ? roleFromCode(code) : fallback;

export const firstName = (fullName: string | null | undefined): string => firstOf({ ar: fullName ?? '', en: '' }, 'ar');

interface CardUserSource {
  employeeId: string;
  phone: string | null;
  mustChangePw: boolean;
  language: Language;
  bootstrap?: CardBootstrap | null;
  /** Stays while the bootstrap names none. */
  currentRole?: AppRole | null;
}

export function buildCardUser({ employeeId, phone, mustChangePw, language, bootstrap, currentRole }: CardUserSource): {
  user: CardUser;
  permissions: PermissionFlags;
  brands: readonly UserBrand[];
} {
  const { ar, en } = bootstrap?.employee?.name ?? {};
  return {
    user: {
      id: employeeId,
      tg_user_id: null,
      username: '',
      full_name: (language === 'ar' ? ar || en : en || ar) || '',
      phone,
      role: resolveCardRole(bootstrap?.employee?.role_code, currentRole),
      language,
      province: null,
      must_change_pw: mustChangePw,
    },
    permissions: permissionsArrayToFlags(bootstrap?.permissions?.flags ?? []),
    brands: [],
  };
}
