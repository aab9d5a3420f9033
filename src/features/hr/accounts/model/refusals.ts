import type { Failure } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';

const OF_A_NEW_USER = {
  username_full_name_role_required: 'Username, full name and role are required.',
  username_taken: 'That username is already taken.',
  role_not_found: 'Selected role is invalid.',
  forbidden_role_assignment: 'You can’t assign that role.',
  manager_not_found: 'Selected manager doesn’t exist.',
  manager_must_be_admin_role: 'Manager must be an owner/admin/country-manager/supervisor.',
  forbidden: 'You don’t have permission to create users.',
  unauthorized: 'Session expired — please sign in again.',
} as const;

/** Why a user could not be created; null leaves it to the words that all writes share. */
export const createRefusal = ({ code }: Pick<Failure, 'code'>): string | null => lookUp(OF_A_NEW_USER, code) ?? null;

export const changeRefusal = ({ kind }: Pick<Failure, 'kind'>): string | null =>
  kind === 'not_found' ? 'Nothing was changed: you may not change this user, or it no longer exists.' : null;
