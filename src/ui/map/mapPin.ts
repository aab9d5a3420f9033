import { esc } from '@/ui/paper/html';

export interface MapPin {
  readonly id: string;
  readonly lat: number;
  readonly lng: number;
  readonly title: string;
  /** "#" and hex digits. */
  readonly color: string;
  /** Makes a numbered disc of it. */
  readonly label?: string;
  /** A bigger disc. */
  readonly kind?: 'start' | 'end';
  /** On a live map: a larger ring. */
  readonly selected?: boolean;
}

export type MapPoint = readonly [lat: number, lng: number];

export const isPoint = ([lat, lng]: MapPoint): boolean => Number.isFinite(lat) && Number.isFinite(lng);

const pagePin = ({ id, lat, lng, title, color, label, kind, selected }: MapPin) => ({
  id,
  lat,
  lng,
  color,
  kind,
  selected,
  // a hover text is no HTML
  hover: title,
  title: esc(title),
  label: label && esc(label),
});

/** Pins as the pages take them. One without a place would stop the whole page, so it is left out. */
export const pagePins = (pins: readonly MapPin[]) => pins.filter(({ lat, lng }) => isPoint([lat, lng])).map(pagePin);
