import { createPretendPrinters } from './pretendPrinters';

const SERVER = process.env.EXPO_PUBLIC_APP_API_URL ?? 'http://127.0.0.1:4110';

/** The stand-in server draws what would come out, at `/printer/last.svg`. Journeys set the switches by `tarvoBluetooth`. */
export const bluetooth = createPretendPrinters((bytes) => {
  void fetch(`${SERVER}/printer/jobs`, { method: 'POST', body: new Uint8Array(bytes) }).catch(() => undefined);
});
Object.assign(globalThis, { tarvoBluetooth: bluetooth });
