import type { ComponentType, PropsWithChildren } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface MapRegion {
  readonly latitude: number;
  readonly longitude: number;
  readonly latitudeDelta: number;
  readonly longitudeDelta: number;
}

interface Place {
  readonly latitude: number;
  readonly longitude: number;
}

interface MapViewProps extends PropsWithChildren {
  readonly initialRegion: MapRegion;
  readonly style?: StyleProp<ViewStyle>;
  readonly userInterfaceStyle?: 'light';
  readonly toolbarEnabled?: boolean;
  readonly scrollEnabled?: boolean;
  readonly zoomEnabled?: boolean;
  readonly rotateEnabled?: boolean;
  readonly pitchEnabled?: boolean;
  /** The map cannot be shown. */
  readonly onError?: () => void;
}

interface MarkerProps extends PropsWithChildren {
  readonly coordinate: Place;
  /** Which point of the drawing stands on the place; its foot unless told otherwise. */
  readonly anchor?: { readonly x: number; readonly y: number };
  readonly pinColor?: string;
  readonly zIndex?: number;
  /** Off: the drawing is made once. */
  readonly tracksViewChanges?: boolean;
}

interface PolylineProps {
  readonly coordinates: readonly Place[];
  readonly strokeColor: string;
  readonly strokeWidth: number;
  readonly lineDashPattern?: readonly number[];
}

/** The phone's own maps. */
export interface NativeMaps {
  readonly MapView: ComponentType<MapViewProps>;
  readonly Marker: ComponentType<MarkerProps>;
  readonly Polyline?: ComponentType<PolylineProps>;
}
