import type { Clock } from '../clock/clock';
import type { Location, LocationPermission, LocationWake, Position, UpdateOptions } from './port';

export interface Receiver {
  readonly lat: number;
  readonly lng: number;
  readonly accuracy: number | null;
  readonly mocked: boolean;
  /** False: indoors. No fix comes, and none is known. */
  readonly signal: boolean;
  readonly services: boolean;
  /** `ask`: not asked yet, and the user will allow it. `denied`: refuses each time. `blocked`: is not asked again. */
  readonly permission: 'precise' | 'approximate' | 'ask' | 'denied' | 'blocked';
  /** Whether the user agrees when the system offers to switch location on. */
  readonly acceptsServices: boolean;
}

export interface MemoryLocation extends Location {
  state(): Receiver;
  /** Watches and running tasks hear of the change at once. Done when the tasks have run. */
  set(change: Partial<Receiver>): Promise<void>;
  /** Moves north. */
  walk(metres: number): Promise<void>;
  subscribe(listener: () => void): () => void;
  /** The tasks that get updates. */
  readonly updates: Map<string, UpdateOptions>;
  /** As it was made; the tasks stay defined. */
  reset(): void;
}

/** In Harthiya, Baghdad: at the clinic of the first sample doctor. */
const START: Receiver = {
  lat: 33.3117,
  lng: 44.3648,
  accuracy: 12,
  mocked: false,
  signal: true,
  services: true,
  permission: 'precise',
  acceptsServices: true,
};
const METRES_A_DEGREE = 111_195;
/** What Android leaves of a place that the user shares only roughly. */
const APPROXIMATE_M = 2000;

/** A receiver that stands where it is put. */
export function createLocation(clock: Clock, saved: Partial<Receiver> = {}): MemoryLocation {
  let state: Receiver = { ...START, ...saved };
  const listeners = new Set<() => void>();
  const watchers = new Set<(position: Position) => void>();
  const tasks = new Map<string, (wake: LocationWake) => Promise<void>>();
  const updates = new Map<string, UpdateOptions>();

  const tell = () => listeners.forEach((listener) => listener());
  const isGranted = () => state.permission === 'precise' || state.permission === 'approximate';
  const permission = (): LocationPermission => ({
    granted: isGranted(),
    canAskAgain: state.permission !== 'blocked',
    precise: state.permission === 'precise',
  });
  function demandPermission(): void {
    if (!isGranted()) throw new Error('The app may not use the location');
  }
  function fix(): Position | null {
    if (!isGranted() || !state.services || !state.signal) return null;
    const accuracy = state.permission === 'approximate' ? APPROXIMATE_M : state.accuracy;
    return {
      coords: { latitude: state.lat, longitude: state.lng, accuracy, altitude: null, speed: null, heading: null },
      timestamp: clock.now(),
      mocked: state.mocked,
    };
  }
  async function set(change: Partial<Receiver>): Promise<void> {
    state = { ...state, ...change };
    tell();
    const position = fix();
    if (!position) return;
    for (const watcher of watchers) watcher(position);
    await Promise.all(
      [...updates.keys()].map(async (name) => tasks.get(name)?.({ positions: [position], error: null })),
    );
  }

  return {
    updates,
    set,
    state: () => state,
    walk: (metres) => set({ lat: state.lat + metres / METRES_A_DEGREE }),
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    reset() {
      state = START;
      watchers.clear();
      updates.clear();
    },

    permission: async () => permission(),
    async requestPermission() {
      if (state.permission === 'ask') await set({ permission: 'precise' });
      return permission();
    },
    servicesOn: async () => state.services,
    async askForServices() {
      if (!state.services && !state.acceptsServices) throw new Error('The user left location off');
      await set({ services: true });
    },
    async lastKnown({ accuracyM = Infinity } = {}) {
      demandPermission();
      const position = fix();
      return position && (position.coords.accuracy ?? Infinity) <= accuracyM ? position : null;
    },
    async current() {
      demandPermission();
      if (!state.services) throw new Error('Location is off');
      return (
        fix() ??
        new Promise((resolve) => {
          watchers.add(function once(position) {
            watchers.delete(once);
            resolve(position);
          });
        })
      );
    },
    async watch(_options, onPosition) {
      demandPermission();
      const watcher = (position: Position) => onPosition(position);
      watchers.add(watcher);
      const first = fix();
      if (first) watcher(first);
      return () => void watchers.delete(watcher);
    },
    defineTask: (name, run) => void tasks.set(name, run),
    async startUpdates(task, options) {
      demandPermission();
      if (!tasks.has(task)) throw new Error(`${task} is not defined`);
      updates.set(task, options);
      tell();
    },
    hasUpdates: async (task) => updates.has(task),
    async stopUpdates(task) {
      if (updates.delete(task)) tell();
    },
  };
}
