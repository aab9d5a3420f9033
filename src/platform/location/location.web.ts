import { clock } from '../clock/clock';
import { createLocation, type MemoryLocation, type Receiver } from './memoryLocation';
import type { UpdateOptions } from './port';

declare global {
  interface Window {
    /** For development: `await tarvoLocation.set({ lat: 33.3, lng: 44.4 })`, `await tarvoLocation.walk(400)`. */
    tarvoLocation?: MemoryLocation;
  }
}

const KEY = 'tarvo.receiver';
const FEED_EVERY_MS = 15_000;

interface Saved {
  state?: Receiver;
  updates?: [string, UpdateOptions][];
}

// A reload stands for a restart of the app, which neither moves the phone nor ends its updates.
const saved = JSON.parse(sessionStorage.getItem(KEY) ?? '{}') as Saved;

/** Not the browser's own place: whoever tries the app is seldom near the sample company's clients. */
export const location = createLocation(clock, saved.state);
for (const [task, options] of saved.updates ?? []) location.updates.set(task, options);

location.subscribe(() =>
  sessionStorage.setItem(KEY, JSON.stringify({ state: location.state(), updates: [...location.updates] })),
);
clock.every(FEED_EVERY_MS, () => void location.set({}));
window.tarvoLocation = location;
