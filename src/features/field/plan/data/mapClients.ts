import { keepPreviousData } from '@tanstack/react-query';

import { appendNew } from '@/core/feature/appendNew';
import { type JsonRecord, membersOf, numberOf, recordOf, recordsOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import type { Point } from '@/core/format/metresBetween';
import { withQuery } from '@/core/net/paths';
import type { MapRegion } from '@/platform/maps/port';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';

import { crmBff } from '../../base/crmBff';
import { pointOf } from '../../base/distance';
import { useFieldUser } from '../../base/fieldUser';
import { itemsOf } from '../../base/itemsOf';
import { listPosition } from '../../clientbook/listPosition';
import { type PlanClient, planClientOf } from './ownPlan';

export interface MapClient extends PlanClient, Point {
  readonly mine: boolean;
}

const rowOf = (row: JsonRecord) =>
  typeof row['id'] === 'string'
    ? { ...planClientOf(row['id'], row), ...membersOf(row, numberOf, ['lat', 'lng']), mine: row['mine'] === true }
    : null;
type ClientRow = NonNullable<ReturnType<typeof rowOf>>;

export const placed = (rows: readonly ClientRow[]): MapClient[] =>
  rows.flatMap((row) => {
    const point = pointOf(row);
    return point ? { ...row, ...point } : [];
  });

async function fetchClientRows(): Promise<readonly ClientRow[]> {
  const spot = await listPosition({});
  const near = spot && `${spot.lat.toFixed(6)},${spot.lng.toFixed(6)}`;
  const body = recordOf(await crmBff(withQuery('/field/my-clients', { limit: 200, near })));
  return appendNew([], [...recordsOf(body['near'], rowOf), ...recordsOf(body['mine'], rowOf)], ({ id }) => id);
}

/** The employee's clients and those nearby, also the ones without a place. */
export function useMapClients() {
  const { id, enabled } = useFieldUser();
  return useQueryRead({ queryKey: ['crm-map-clients', id], queryFn: fetchClientRows, enabled, staleTime: 60_000 });
}

export function bboxOf({ latitude, longitude, latitudeDelta: high, longitudeDelta: wide }: MapRegion): string {
  return [latitude - high / 2, longitude - wide / 2, latitude + high / 2, longitude + wide / 2]
    .map((degrees) => degrees.toFixed(5))
    .join(',');
}

const fetchMapArea = async (bbox: string): Promise<MapClient[]> =>
  placed(itemsOf(await crmBff(`/field/map-clients?bbox=${bbox}&limit=600`), rowOf));

/** Everybody's clients in view, once the map has come to rest. */
export function useMapArea(bbox: string) {
  const rested = useDebouncedValue(bbox, 500);
  return useQueryRead({
    queryKey: ['crm-map-area', rested],
    queryFn: () => fetchMapArea(rested),
    enabled: rested !== '',
    placeholderData: keepPreviousData,
    staleTime: 60_000,
    meta: { persist: false },
  });
}
