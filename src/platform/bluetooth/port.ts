export interface FoundDevice {
  readonly id: string;
  readonly name: string;
  /** The higher, the nearer. */
  readonly rssi: number;
}

/** A characteristic that takes writes. */
export interface Writable {
  readonly service: string;
  readonly characteristic: string;
  readonly withoutResponse: boolean;
}

export interface Connection {
  readonly writables: readonly Writable[];
  /** The bytes that one write may carry. */
  readonly maxWrite: number;
  write(to: Writable, bytes: number[]): Promise<void>;
  /** Never fails. */
  close(): Promise<void>;
}

/** Why Bluetooth cannot be used at all; the user can mend each. */
export class BluetoothUnready extends Error {
  constructor(readonly reason: 'off' | 'permission' | 'location') {
    super(`bluetooth_${reason}`);
  }
}

/** Bluetooth LE, as far as writing to a device goes. */
export interface Bluetooth {
  isAvailable(): boolean;
  /** Lists named devices for some seconds, and gives the function that ends it sooner. */
  scan(onFound: (device: FoundDevice) => void, onDone: () => void): Promise<() => void>;
  connect(id: string): Promise<Connection>;
}
