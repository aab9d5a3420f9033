import { expect, test } from 'vitest';

import { buildCardUser, firstName, permissionsArrayToFlags, resolveCardRole, roleFromCode } from './cardUser';

test('roles are read from what HR calls them', () => {
  const codes = ['hr', 'pharmacy_line_rep', 'brand_manager', 'warehouse_manager', 'constructor', '', null];
  expect(codes.map(roleFromCode)).toEqual(['hr_manager', 'rep', 'brand_manager', 'staff', 'staff', 'staff', 'staff']);
  expect([resolveCardRole(' ', 'rep'), resolveCardRole(undefined), resolveCardRole('odd', 'rep')]).toEqual([
    'rep',
    null,
    'staff',
  ]);
});

test('permissions become flags', () => {
  const granted = (names: string[]) =>
    Object.entries(permissionsArrayToFlags(names)).flatMap(([flag, on]) => (on ? [flag] : []));
  expect(granted(['*'])).toHaveLength(15);
  expect(granted(['bonus.stock.view', 'unknown'])).toEqual(['bonus_stock_view']);
});

test('the user comes from the bootstrap, and stands without one', () => {
  const source = { employeeId: '7', phone: '0770', mustChangePw: true, language: 'en' } as const;
  const bootstrap = {
    employee: { name: { ar: 'سارة حسن', en: '' }, role_code: 'medical_rep' },
    permissions: { flags: ['events.view'] },
  };
  const { user, permissions } = buildCardUser({ ...source, bootstrap });
  expect(user).toMatchObject({ id: '7', full_name: 'سارة حسن', role: 'medical_rep', must_change_pw: true });
  expect([permissions.events_view, permissions.events_manage]).toEqual([true, false]);
  expect(buildCardUser({ ...source, currentRole: 'rep' }).user).toMatchObject({ full_name: '', role: 'rep' });
  expect([firstName('  سارة  حسن '), firstName('عبد الله كريم'), firstName(null)]).toEqual(['سارة', 'عبد الله', '']);
});
