/*
 * Reads the figures of the legacy sales pages from hosted functions and parses each answer with a
 * schema. The hooks share `useHosted`, where a null path stands for a read that is not wanted.
 * `fetchDelegateDetails` does the same work outside React, for many delegates at once, and builds
 * its paths with `channelPath` like the channel hooks, so a scope means the same in both.
 */
import { useMemo } from 'react';
import { z } from 'zod';

import type { ReadKey } from '@/core/feature/cachedQuery';
import { parseWith } from '@/core/feature/schema';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { periodParts } from '@/core/format/periods';
import { authedFetch } from '@/core/net/direct';
import { withQuery } from '@/core/net/paths';

import { CompanySalesSchema, type DelegateDetail, DelegateDetailSchema, LegacySummarySchema } from './legacySchemas';

const FUNCTIONS = '/functions/v1';

/** Amounts that nothing has scrubbed are not left on the phone. */
function useHosted<Schema extends z.ZodType>(
  key: ReadKey,
  path: string | null,
  schema: Schema,
  staleTime: number,
  body?: object,
) {
  // Depends on the schema's identity: one created during a render would give a new parser each
  // time.
  const parse = useMemo(() => (answer: unknown) => parseWith(schema, answer), [schema]);
  return useCachedRead(key, path, {
    parse,
    staleTime,
    copy: false,
    // Without a body the second argument is undefined; with one the request is a POST.
    get: (asked) => authedFetch(asked, body && { method: 'POST', body: JSON.stringify(body) }),
  });
}

interface AdvisorRequest {
  readonly tab: string;
  readonly brand_code: string | undefined;
  readonly year: number;
  readonly month?: number;
  readonly area?: string;
  readonly store_type?: string;
  readonly product?: string;
}

export function useAdvisor<Schema extends z.ZodType>(request: AdvisorRequest, schema: Schema) {
  const { tab, brand_code, year, month = null, area = null, store_type = null, product = '' } = request;
  // The path is the same for every advisor request and the differences are in the body, so the key
  // has to name each field that changes the answer.
  const key: ReadKey = [
    'advisor',
    tab,
    brand_code ?? '',
    year,
    month ?? 'all',
    area ?? 'all',
    store_type ?? 'both',
    product,
  ];
  // No brand, no path. The nulls are written over `...request` because `JSON.stringify` drops
  // undefined members: a missing month is sent as null instead of vanishing.
  return useHosted(key, brand_code ? `${FUNCTIONS}/tg-advisor-data` : null, schema, 600_000, {
    ...request,
    month,
    area,
    store_type,
  });
}

export function useCompanySales({
  period,
  brandIds = [],
  enabled = true,
}: {
  period: string;
  brandIds?: readonly string[];
  enabled?: boolean;
}) {
  const { year = 0, month = 0 } = periodParts(period) ?? {};
  const brands = brandIds.join(',');
  // An empty list joins to an empty text, which becomes null here and 'all' in the key.
  const path = withQuery(`${FUNCTIONS}/app-sales/company`, { year, month, brand_ids: brands || null });
  return useHosted(['company-sales', year, month, brands || 'all'], enabled ? path : null, CompanySalesSchema, 300_000);
}

export interface ChannelScope {
  readonly period: string;
  readonly brand: string | null;
  readonly excludeCancelled: boolean;
}

const channelPath = ({ period, brand, excludeCancelled }: ChannelScope, more: { delegate?: string; region?: string }) =>
  withQuery(`${FUNCTIONS}/tg-vendaro-delegate`, {
    ...more,
    period,
    brand,
    exclude_cancelled: excludeCancelled ? 1 : 0,
  });

export const useLegacySummary = (scope: ChannelScope, region?: string) =>
  useHosted(['legacy-sales'], channelPath(scope, { region }), LegacySummarySchema, 300_000);

export const useDelegateDetail = (scope: ChannelScope, delegate: string) =>
  useHosted(['legacy-sales'], channelPath(scope, { delegate }), DelegateDetailSchema, 300_000);

export interface DelegateEntry {
  readonly name: string;
  readonly detail: DelegateDetail;
}

const BATCH = 3;

/** Three at a time. One that cannot be read is left out. */
export async function fetchDelegateDetails(
  delegates: readonly { readonly name: string }[],
  scope: ChannelScope,
  get: (path: string) => Promise<unknown> = authedFetch,
): Promise<DelegateEntry[]> {
  // Ends the recursion, which cuts a batch off the front at each step.
  if (delegates.length === 0) return [];
  // Seven delegates go as 3, 3 and 1, and a batch starts when the one before it has settled. The
  // entries keep the order of `delegates`.
  const batch = await Promise.all(
    delegates.slice(0, BATCH).map(async ({ name }) => {
      // A rejected call is turned into null before parsing; otherwise one failure would reject the
      // whole `Promise.all` and lose the others.
      const detail = parseWith(
        DelegateDetailSchema,
        await get(channelPath(scope, { delegate: name })).catch(() => null),
      );
      return detail ? [{ name, detail }] : [];
    }),
  );
  return [...batch.flat(), ...(await fetchDelegateDetails(delegates.slice(BATCH), scope, get))];
}
