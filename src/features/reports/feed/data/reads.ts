import { realReadPorts } from '@/core/feature/readPorts';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { withQuery } from '@/core/net/paths';

import { customersOf, overviewOf, reviewOf, statsOf } from './answers';

const READ = {
  staleTime: 30_000,
  // counted anew for each question, so an answer may take long
  get: (path: string) => realReadPorts.request('GET', path, undefined, { timeoutMs: 30_000 }),
};

export const useEgoOverview = () => useCachedRead(['ego', 'overview'], '/ego/overview', { ...READ, parse: overviewOf });

export const useEgoStats = (from: string, to: string) =>
  useCachedRead(['ego', 'stats'], withQuery('/ego/stats', { from, to }), { ...READ, parse: statsOf });

export const useEgoCustomers = (month: string) =>
  useCachedRead(['ego', 'customers'], withQuery('/ego/customers', { month }), { ...READ, parse: customersOf });

export const useEgoCustomer = (month: string, id: string) =>
  useCachedRead(['ego', 'customer'], id ? withQuery('/ego/customers', { month, id }) : null, {
    ...READ,
    parse: reviewOf,
  });
