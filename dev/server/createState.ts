import type { Area, Settings, State } from './area';
import { createCollections } from './collections';
import { makePeople } from './people';

const MINUTE = 60_000;

const startSettings = (): Settings => ({
  graceMs: 7 * 24 * 60 * MINUTE,
  accessTokenMs: 15 * MINUTE,
  refreshOverlapMs: 5 * MINUTE,
  uploadLinkMs: 10 * MINUTE,
  downloadLinkMs: 5 * MINUTE,
  unserved: new Set(),
  appUpdate: { android: { url: 'https://download.tarvo.example/', min_version: '1.0.0' } },
});

/**
 * The servers as they are on the first morning: sample people and whatever the areas seed. A phone that knew an earlier
 * state must not go on from there, so each state counts its collections from an epoch of its own.
 */
export function createState(areas: readonly Area[], now: () => number, epoch: number): State {
  const state: State = {
    now,
    areas,
    people: makePeople(now),
    collections: createCollections(now, epoch),
    settings: startSettings(),
  };
  for (const area of areas) area.seed?.(state);
  state.collections.settle();
  return state;
}
