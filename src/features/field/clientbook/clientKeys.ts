// The keys of the query cache that more than one file names. A root stands for every query below it.

type Id = string | null | undefined;

export const clientKey = (id: Id) => ['crm-client', id] as const;
export const profileKey = (id: Id) => ['field-client-profile', id] as const;
/** Holds the area that was just picked, which the card lacks until the server has it. */
export const clientAreaKey = (id: Id) => ['crm-client-area', id] as const;
export const clientSkusKey = (id: Id) => ['field-client-skus', id] as const;
export const visitsOrdersKey = (id: Id) => ['field-visits-orders', id] as const;

export const NEARBY_KEY = ['crm-nearby-clients'] as const;
export const MY_LIST_KEY = ['crm-my-list'] as const;
export const AREAS_KEY = ['field-areas'] as const;
export const AREA_REQUESTS_KEY = ['field-area-requests'] as const;
export const CLIENT_CHANGES_KEY = ['field-client-changes'] as const;
export const APPROVER_SEARCH_KEY = ['field-approver-client-search'] as const;
export const REMINDERS_KEY = ['field-reminders-today'] as const;
