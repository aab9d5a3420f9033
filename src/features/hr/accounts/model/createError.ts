import { lookUp } from '@/core/feature/lookUp';

import { codeOf } from '../../kit/tell';

const MESSAGES = {
  username_full_name_role_required: 'Username, full name and role are required.',
  username_taken: 'That username is already taken.',
  role_not_found: 'Selected role is invalid.',
  forbidden_role_assignment: 'You can’t assign that role.',
  manager_not_found: 'Selected manager doesn’t exist.',
  manager_must_be_admin_role: 'Manager must be an owner/admin/country-manager/supervisor.',
  forbidden: 'You don’t have permission to create users.',
  unauthorized: 'Session expired — please sign in again.',
} as const;

export const handleErrorMessage = (error: unknown): string =>
  lookUp(MESSAGES, codeOf(error)) ?? `Couldn’t create user (${codeOf(error)})`;
