import { servers } from '@/core/net/servers';
import { LOCKED_PAGE } from '@/platform/web-view/lockedPage';

/** The address under which map pages are shown. */
export const MAP_PAGE_BASE = 'about:blank';
/** Whom the tile server sees. */
export const MAP_USER_AGENT = 'TarvoEmployeeApp/1.1 (field map; Android WebView; internal staff app)';
export const MAP_WEBVIEW_PROPS = LOCKED_PAGE;

export const MAP_TILE_URL = servers.mapTiles;
export const MAP_TILE_ATTRIBUTION = `© <a href="${servers.mapRights}">Map data</a> contributors`;

/** Leaflet 1.9.4. The browser refuses any other text than these two. */
export const MAP_LIBRARY = {
  style: { url: `${servers.mapLibrary}leaflet.css`, integrity: 'sha256-p4NxAoJBhIIN+hmNHrzRCf9tD/miZyoHS5obTRR9BMY=' },
  script: { url: `${servers.mapLibrary}leaflet.js`, integrity: 'sha256-20nQCchB9co0qIjJZRGuk2/Z9VM+kNiyxNV1lvTlZBo=' },
} as const;

/** All that a map page may load, beside itself. */
export const MAP_ALLOWED_PREFIXES: readonly string[] = [servers.mapLibrary, MAP_TILE_URL.replace(/\{.*/s, '')];
