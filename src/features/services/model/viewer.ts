import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

export const isOwner = (data: ServicesBootstrap | null): boolean => data?.employee.role_code === 'owner';
export const isCountryManager = (data: ServicesBootstrap | null): boolean =>
  data?.employee.role_code === 'country_manager';
