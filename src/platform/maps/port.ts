import type { JSXElementConstructor, PropsWithChildren } from 'react';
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
  /** A picture of the map in place of a living one: far less memory, and no touch. */
  readonly liteMode?: boolean;
  readonly toolbarEnabled?: boolean;
  readonly scrollEnabled?: boolean;
  readonly zoomEnabled?: boolean;
  readonly rotateEnabled?: boolean;
  readonly pitchEnabled?: boolean;
  readonly showsUserLocation?: boolean;
}

interface MarkerProps extends PropsWithChildren {
  readonly coordinate: Place;
  /** Which point of the drawing stands on the place; its foot unless told otherwise. */
  readonly anchor?: { readonly x: number; readonly y: number };
  /** These two make the bubble that a tap opens. */
  readonly title?: string;
  readonly description?: string;
  readonly onCalloutPress?: () => void;
  readonly pinColor?: string;
  readonly zIndex?: number;
  /** Off: the drawing is made once. */
  readonly tracksViewChanges?: boolean;
}

interface PolylineProps {
  readonly coordinates: Place[];
  readonly strokeColor: string;
  readonly strokeWidth: number;
  readonly lineDashPattern?: number[];
}

/** The phone's own maps. */
export interface NativeMaps {
  readonly MapView: JSXElementConstructor<MapViewProps>;
  readonly Marker: JSXElementConstructor<MarkerProps>;
  readonly Polyline?: JSXElementConstructor<PolylineProps>;
}
