import { type Bluetooth, BluetoothUnready } from './port';

const PRINTERS = [
  { id: 'pretend-58', name: 'Pocket 58', rssi: -71 },
  { id: 'pretend-80', name: 'Counter 80', rssi: -54 },
];

export interface Switches {
  available: boolean;
  on: boolean;
  /** No connection before the next scan, as on a phone whose Bluetooth was off. */
  forgotten: boolean;
  /** The next job breaks after so many writes. */
  breakAfter: number | null;
  characteristic: string;
  /** What each connection brought, also a broken one. */
  readonly jobs: number[][];
}

/** Two receipt printers within reach, for the browser and for tests. */
export function createPretendPrinters(onJob?: (bytes: number[]) => void): Bluetooth & Switches {
  const self: Bluetooth & Switches = {
    available: true,
    on: true,
    forgotten: false,
    breakAfter: null,
    characteristic: '2af1',
    jobs: [],
    isAvailable: () => self.available,
    async scan(onFound, onDone) {
      if (!self.on) throw new BluetoothUnready('off');
      self.forgotten = false;
      for (const printer of PRINTERS) onFound(printer);
      const timer = setTimeout(onDone, 1500);
      return () => clearTimeout(timer);
    },
    async connect(id) {
      if (!self.on) throw new BluetoothUnready('off');
      if (self.forgotten || !PRINTERS.some((printer) => printer.id === id)) throw new Error('no such device');
      const writes: number[][] = [];
      return {
        writables: [
          { service: '1800', characteristic: '2a00', withoutResponse: false },
          { service: '18f0', characteristic: self.characteristic, withoutResponse: true },
        ],
        maxWrite: 180,
        async write({ characteristic }, bytes) {
          if (writes.length === self.breakAfter || characteristic !== self.characteristic) {
            self.breakAfter = null;
            throw new Error('write failed');
          }
          writes.push(bytes);
        },
        async close() {
          if (writes.length === 0) return;
          self.jobs.push(writes.flat());
          onJob?.(writes.flat());
        },
      };
    },
  };
  return self;
}
