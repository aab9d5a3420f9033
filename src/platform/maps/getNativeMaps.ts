import Constants from 'expo-constants';
import type * as Native from 'react-native-maps';

import { loadNativeMaps } from './loadNativeMaps';
import type { NativeMaps } from './port';

function load(): NativeMaps {
  const { default: MapView, Marker, Polyline } = require('react-native-maps') as typeof Native;
  return { MapView, Marker, Polyline };
}

let known: NativeMaps | null | undefined;

/** The phone's own maps, loaded on first use. Null in a build without a key: a map without one ends the app. */
export function getNativeMaps(): NativeMaps | null {
  // the running app is not told `android.config`, so the build repeats it under `extra`
  if (known === undefined)
    known = loadNativeMaps('android', { android: Constants.expoConfig?.extra?.['android'] }, load);
  return known;
}
