import { LEAVE_GLYPHS } from '@/ui/shared/leaveGlyphs';

import { Glyph, glyphXml, type GlyphProps } from './Glyph';

/** Line glyphs on a grid of 24 by 24: strokes only, 2 units of air around, round ends. */
export const PULSE_ICONS: Readonly<Record<string, string>> = {
  alert:
    '<path d="M10.7 4.9 3.3 17.7a1.5 1.5 0 0 0 1.3 2.3h14.8a1.5 1.5 0 0 0 1.3-2.3L13.3 4.9a1.5 1.5 0 0 0-2.6 0Z"/><path d="M12 9.8v4.1M12 16.9v.01"/>',
  cal: '<rect x="4" y="5.4" width="16" height="14.6" rx="3"/><path d="M4 10.2h16M8.3 3.5v3.6M15.7 3.5v3.6"/>',
  camera:
    '<path d="M3.8 9.4a2.2 2.2 0 0 1 2.2-2.2h1.9l1.4-2.3h5.4l1.4 2.3H18a2.2 2.2 0 0 1 2.2 2.2v7.4A2.2 2.2 0 0 1 18 19H6a2.2 2.2 0 0 1-2.2-2.2Z"/><circle cx="12" cy="12.9" r="3.3"/>',
  chat: '<path d="M7 4.8h10a3 3 0 0 1 3 3v6a3 3 0 0 1-3 3h-5L8 20.2v-3.4H7a3 3 0 0 1-3-3v-6a3 3 0 0 1 3-3Z"/><path d="M8.4 9.3h7.2M8.4 12.5h4.4"/>',
  check: '<path d="m5 12.7 4.5 4.4L19 7.3"/>',
  chevronLeft: '<path d="m14.6 5.8-6.2 6.2 6.2 6.2"/>',
  chevronRight: '<path d="m9.4 5.8 6.2 6.2-6.2 6.2"/>',
  clip: '<path d="m18.9 11.2-7.2 7.2a4.3 4.3 0 0 1-6.1-6.1l7.4-7.4a2.9 2.9 0 0 1 4.1 4.1l-7.3 7.3a1.45 1.45 0 0 1-2.1-2.1l6.5-6.5"/>',
  clock: '<circle cx="12" cy="12" r="8.2"/><path d="M12 7.3v4.9l3.2 1.9"/>',
  cross: '<path d="m6.4 6.4 11.2 11.2M17.6 6.4 6.4 17.6"/>',
  doc: '<path d="M13.6 3.8H7.5a2 2 0 0 0-2 2v12.4a2 2 0 0 0 2 2h9a2 2 0 0 0 2-2V8.7Z"/><path d="M13.6 3.8v4.9h4.9M8.9 12.6h6.2M8.9 16h4"/>',
  eye: '<path d="M2.8 12C4.9 8 8 6 12 6s7.1 2 9.2 6c-2.1 4-5.2 6-9.2 6s-7.1-2-9.2-6Z"/><circle cx="12" cy="12" r="2.8"/>',
  eyeoff:
    '<path d="m4.2 4.2 15.6 15.6M9.7 6.3a10 10 0 0 1 2.3-.3c4 0 7.1 2 9.2 6a13.5 13.5 0 0 1-2.5 3.3M6 7.8A13 13 0 0 0 2.8 12c2.1 4 5.2 6 9.2 6 1.5 0 2.9-.3 4.1-.9M10 10.1a2.8 2.8 0 0 0 3.9 3.9"/>',
  faceid:
    '<path d="M4 8.3V6.6A2.6 2.6 0 0 1 6.6 4h1.7M15.7 4h1.7A2.6 2.6 0 0 1 20 6.6v1.7M20 15.7v1.7a2.6 2.6 0 0 1-2.6 2.6h-1.7M8.3 20H6.6A2.6 2.6 0 0 1 4 17.4v-1.7"/><path d="M9 9v1.3M15 9v1.3M12.1 9v3.5h-.9M9.1 15.1a4.4 4.4 0 0 0 5.8 0"/>',
  fingerprint:
    '<path d="M4.7 14.1A9 9 0 0 0 5.3 11a6.7 6.7 0 0 1 13.4 0c0 2.4-.2 4.6-.6 6.6M7.9 18.7A15 15 0 0 0 8.9 13v-2a3.1 3.1 0 0 1 6.2 0c0 3.7-.4 6.9-1.4 9.7M12 11c0 3.8-.4 7-1.3 9.8"/>',
  grid: '<rect x="3.5" y="3.5" width="7" height="7" rx="2"/><rect x="13.5" y="3.5" width="7" height="7" rx="2"/><rect x="3.5" y="13.5" width="7" height="7" rx="2"/><rect x="13.5" y="13.5" width="7" height="7" rx="2"/>',
  inbox:
    '<path d="m3.9 13.2 2.6-7A2 2 0 0 1 8.4 4.9h7.2a2 2 0 0 1 1.9 1.3l2.6 7V17a2.1 2.1 0 0 1-2.1 2.1H6A2.1 2.1 0 0 1 3.9 17Z"/><path d="M3.9 13.2h4.5l1.3 2.4h4.6l1.3-2.4h4.5"/>',
  info: '<circle cx="12" cy="12" r="8.2"/><path d="M12 11.3v4.8M12 8v.01"/>',
  lock: '<rect x="5" y="10.5" width="14" height="9.6" rx="2.6"/><path d="M8 10.5V7.9a4 4 0 0 1 8 0v2.6M12 14.2v2.2"/>',
  mega: '<path d="M5.2 9.7h3.2l8.8-4.5v13.6l-8.8-4.5H5.2A1.4 1.4 0 0 1 3.8 12.9v-1.8a1.4 1.4 0 0 1 1.4-1.4Z"/><path d="m8.4 14.3 1.1 4.9M20.3 10.3v3.4"/>',
  pencil: '<path d="m4.8 19.2.9-4.2 9.9-9.9a2 2 0 0 1 2.8 0l.5.5a2 2 0 0 1 0 2.8L9 18.3Z"/><path d="m13.7 7 3.3 3.3"/>',
  person: '<circle cx="12" cy="8.1" r="3.7"/><path d="M4.9 19.9c.7-3.8 3.4-5.9 7.1-5.9s6.4 2.1 7.1 5.9"/>',
  phone:
    '<path d="M7.1 4.2h2.2a1.1 1.1 0 0 1 1.1.9l.6 2.9a1.1 1.1 0 0 1-.3 1l-1.5 1.5a12 12 0 0 0 4.3 4.3l1.5-1.5a1.1 1.1 0 0 1 1-.3l2.9.6a1.1 1.1 0 0 1 .9 1.1v2.2a2.4 2.4 0 0 1-2.6 2.4C10.6 18.7 5.3 13.4 4.7 6.8a2.4 2.4 0 0 1 2.4-2.6Z"/>',
  plus: '<path d="M12 5.4v13.2M5.4 12h13.2"/>',
  refresh: '<path d="M19.4 10.6A7.6 7.6 0 0 0 5.6 8M4.6 13.4A7.6 7.6 0 0 0 18.4 16M5.2 4.3V8h3.7M18.8 19.7V16h-3.7"/>',
  search: '<circle cx="10.8" cy="10.8" r="6.3"/><path d="m15.5 15.5 4.5 4.5"/>',
  share:
    '<path d="M12 14.6V4.2M8.3 7.7 12 4l3.7 3.7"/><path d="M7.6 11H6.8a2 2 0 0 0-2 2v5a2 2 0 0 0 2 2h10.4a2 2 0 0 0 2-2v-5a2 2 0 0 0-2-2h-.8"/>',
  sun: '<circle cx="12" cy="12" r="4"/><path d="M12 2.5v2M12 19.5v2M2.5 12h2M19.5 12h2M5.3 5.3l1.4 1.4M17.3 17.3l1.4 1.4M18.7 5.3l-1.4 1.4M6.7 17.3l-1.4 1.4"/>',
  trash:
    '<path d="M4.8 7h14.4M9.2 7V5.5A1.5 1.5 0 0 1 10.7 4h2.6a1.5 1.5 0 0 1 1.5 1.5V7M6.5 7l.7 11a2.1 2.1 0 0 0 2.1 2h5.4a2.1 2.1 0 0 0 2.1-2l.7-11M10.3 11v5M13.7 11v5"/>',
  undo: '<path d="M8.6 5.3 4.7 9.2l3.9 3.9M4.7 9.2h9a5 5 0 0 1 0 10H8.4"/>',
  wallet:
    '<path d="M4.2 7.8v9a2.6 2.6 0 0 0 2.6 2.6h10.6a2.4 2.4 0 0 0 2.4-2.4v-6.1a2.4 2.4 0 0 0-2.4-2.4H5.7A1.5 1.5 0 0 1 4.2 7 1.9 1.9 0 0 1 6.1 5.1H16.4v3.4"/><path d="M15.9 14v.01"/>',
  wifioff:
    '<path d="m4.2 4.2 15.6 15.6M12 18.7v.01M8.7 15.4a4.8 4.8 0 0 1 6.6 0M5.7 12.2a9.3 9.3 0 0 1 4.3-2.4M15 10.3a9.3 9.3 0 0 1 3.3 1.9M2.9 9a14 14 0 0 1 4-2.6M10.7 5.3A14 14 0 0 1 21.1 9"/>',
};

/** A whole SVG document of one glyph. An unknown name draws nothing and keeps its place. */
export const pulseIconXml = (name: string, color: string, strokeWidth?: number): string =>
  glyphXml(PULSE_ICONS[name] ?? '', color, strokeWidth);

/** A name that only the other set knows draws too: what a view-model names must not come out blank. */
export function PulseIcon({ name, ...props }: Omit<GlyphProps, 'glyph'> & { name: string }) {
  return <Glyph glyph={PULSE_ICONS[name] ?? LEAVE_GLYPHS[name]} {...props} />;
}
