import type { CaughtEvent } from '@/platform/reporter/port';

const LOGIN = /\/functions\/v1\/app-auth\/login(?:[?#]|$)/;

/** The sign-in function answers 503 while it starts, and sign-in then asks again by itself: nothing to report. */
export function isExpectedLoginColdStart({ exception, request, contexts }: CaughtEvent): boolean {
  return (
    (exception?.values ?? []).some(({ mechanism }) => mechanism?.type?.startsWith('auto.http.client') ?? false) &&
    contexts?.response?.status_code === 503 &&
    request?.method?.toUpperCase() === 'POST' &&
    LOGIN.test(request.url ?? '')
  );
}
