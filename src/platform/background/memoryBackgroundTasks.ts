import type { BackgroundTasks } from './port';

export interface MemoryBackgroundTasks extends BackgroundTasks {
  restricted: boolean;
  /** The registered tasks, with their intervals in minutes. */
  readonly registered: Map<string, number>;
  /** Plays the system: runs the registered tasks, and gives what each answers. */
  runNow(): Promise<Record<string, boolean>>;
}

/** A system that runs nothing by itself. */
export function createBackgroundTasks(): MemoryBackgroundTasks {
  const bodies = new Map<string, () => Promise<boolean>>();
  const registered = new Map<string, number>();
  const system: MemoryBackgroundTasks = {
    restricted: false,
    registered,
    define: (name, run) => void bodies.set(name, run),
    isRestricted: async () => system.restricted,
    isRegistered: async (name) => registered.has(name),
    async register(name, minutes) {
      if (!bodies.has(name)) throw new Error(`${name} is not defined`);
      registered.set(name, minutes);
    },
    async unregister(name) {
      registered.delete(name);
    },
    async runNow() {
      const runs = [...registered.keys()].map(async (name) => [name, await bodies.get(name)?.()] as const);
      return Object.fromEntries(await Promise.all(runs)) as Record<string, boolean>;
    },
  };
  return system;
}
