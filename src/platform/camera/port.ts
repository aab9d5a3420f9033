import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface CameraPermission {
  readonly granted: boolean;
  /** False: only the phone's settings can change it now. */
  readonly canAskAgain: boolean;
}

export interface Camera {
  /** Asks the user nothing. */
  permission(): Promise<CameraPermission>;
  requestPermission(): Promise<CameraPermission>;
}

export interface Shutter {
  /** A JPEG in the cache that can be read at once. The quality runs from 0 to 1. Rejects before `onReady`. */
  shoot(quality: number): Promise<string>;
}

/** Only one may run: unmount it when its screen is covered. Inside a sheet Android may draw it black. */
export interface CameraPreviewProps {
  ref: Ref<Shutter>;
  style?: StyleProp<ViewStyle>;
  onReady: () => void;
  onError?: () => void;
}
