import type { OwnRequestRow } from '@/features/requests/ownRequests';
import { openStepOf } from '@/features/requests/requestPills';
import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

type Asked = Pick<OwnRequestRow, 'id' | 'route'> & { readonly status: string };
type Data = { readonly today: Pick<ServicesBootstrap['today'], 'open_requests'> } | null;

const isOpen = ({ status }: Asked): boolean => status === 'pending_manager' || status === 'pending_hr';

/** Neither the owner nor somebody who decides alone is the manager. */
const withManager = ({ status, route }: Asked): boolean =>
  status === 'pending_manager' && !['approver', 'owner'].includes(openStepOf(route) ?? '');

const idsOf = (requests: readonly Asked[]) => requests.map(({ id }) => id);
const listed = (data: Data): readonly Asked[] => data?.today.open_requests ?? [];

/** The bootstrap and the pulled list may each know of a request that the other one has not heard of yet. */
export const openRequestsCount = (data: Data, requests: readonly Asked[], extra = 0): number =>
  new Set(idsOf([...requests, ...listed(data)].filter(isOpen))).size + extra;

/** Here the pulled list has the last word on the requests that it holds. */
export function withManagerCount(data: Data, requests: readonly Asked[]): number {
  const known = new Set(idsOf(requests));
  const others = listed(data).filter(({ id }) => !known.has(id));
  return new Set(idsOf([...requests, ...others].filter(withManager))).size;
}
