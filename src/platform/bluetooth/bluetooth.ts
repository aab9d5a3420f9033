import { PermissionsAndroid, Platform, TurboModuleRegistry } from 'react-native';
import type * as Ble from 'react-native-ble-manager';

import { keepLit } from '../awake/keepLit';
import { location } from '../location/location';
import { type Bluetooth, BluetoothUnready, type Connection } from './port';

const SCAN_MS = 8000;
const ANSWER_MS = 15_000;
/** Cheap printers lose bytes of longer writes, whatever they agreed to. */
const MAX_WRITE = 180;
const ATT_HEADER = 3;
const DEFAULT_MTU = 23;
const ANDROID_12 = 31;

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const ignore = () => undefined;

/** The system never answers for a device that has gone out of reach. */
function inTime<Result>(work: Promise<Result>): Promise<Result> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('bluetooth_timeout')), ANSWER_MS);
    void work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

async function permit(toScan: boolean): Promise<void> {
  const { PERMISSIONS, RESULTS } = PermissionsAndroid;
  if (Number(Platform.Version) >= ANDROID_12) {
    const answers = await PermissionsAndroid.requestMultiple([
      PERMISSIONS.BLUETOOTH_SCAN,
      PERMISSIONS.BLUETOOTH_CONNECT,
    ]);
    if (Object.values(answers).some((answer) => answer !== RESULTS.GRANTED)) throw new BluetoothUnready('permission');
  }
  if (!toScan) return;
  // a scan can tell where the phone is, so without the precise location it silently finds nothing
  const { granted, precise } = await location.requestPermission();
  if (!granted || precise === false || !(await location.servicesOn())) throw new BluetoothUnready('location');
}

async function readyManager(toScan: boolean) {
  await permit(toScan);
  const { default: manager, BleState } = require('react-native-ble-manager') as typeof Ble;
  if (!(await manager.isStarted())) await manager.start({ showAlert: false });
  if ((await manager.checkState()) !== BleState.On) throw new BluetoothUnready('off');
  return manager;
}

async function connect(id: string): Promise<Connection> {
  const manager = await readyManager(false);
  const disconnect = () => {
    keepLit('bluetooth', false);
    return manager.disconnect(id).catch(ignore);
  };
  keepLit('bluetooth', true); // behind a dark screen no pause between two writes ends
  try {
    await inTime(manager.connect(id));
    const { characteristics = [] } = await inTime(manager.retrieveServices(id));
    const mtu = await inTime(manager.requestMTU(id, MAX_WRITE + ATT_HEADER)).catch(() => DEFAULT_MTU);
    return {
      writables: characteristics
        .filter(({ properties }) => properties.Write ?? properties.WriteWithoutResponse)
        .map(({ service, characteristic, properties }) => ({
          service,
          characteristic,
          withoutResponse: !properties.Write,
        })),
      maxWrite: Math.min(mtu - ATT_HEADER, MAX_WRITE),
      // without their last argument both calls cut at 20 bytes
      async write({ service, characteristic, withoutResponse }, bytes) {
        if (!withoutResponse) return inTime(manager.write(id, service, characteristic, bytes, bytes.length));
        await inTime(manager.writeWithoutResponse(id, service, characteristic, bytes, bytes.length));
        await pause(15);
      },
      async close() {
        await pause(1000); // the last write has only reached the phone's own buffer
        await disconnect();
      },
    };
  } catch (error) {
    await disconnect();
    throw error;
  }
}

export const bluetooth: Bluetooth = {
  isAvailable: () => TurboModuleRegistry.get('BleManager') !== null,
  async scan(onFound, onDone) {
    const manager = await readyManager(true);
    const found = manager.onDiscoverPeripheral(({ id, name, rssi, advertising }) => {
      const shown = name ?? advertising.localName;
      if (shown) onFound({ id, name: shown, rssi });
    });
    const timer = setTimeout(() => {
      stop();
      onDone();
    }, SCAN_MS);
    function stop(): void {
      clearTimeout(timer);
      found.remove();
      void manager.stopScan().catch(ignore);
    }
    const { BleScanMode } = require('react-native-ble-manager') as typeof Ble;
    // the usual mode listens for a tenth of the time, and misses printers that call rarely
    await manager.scan({ scanMode: BleScanMode.LowLatency }).catch((error: unknown) => {
      stop();
      throw error;
    });
    return stop;
  },
  connect,
};
