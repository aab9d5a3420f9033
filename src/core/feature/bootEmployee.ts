import { textOf } from './parse';

/** What the areas that go by rank read of the bootstrap's `employee`. */
export const bootEmployee = (employee: Readonly<Record<string, unknown>>) => ({
  employee_id: textOf(employee['employee_id']),
  role_code: textOf(employee['role_code']),
  is_owner: employee['is_owner'] === true,
  is_hr: employee['is_hr'] === true,
  is_manager: employee['is_manager'] === true,
  level: textOf(employee['level']),
});
