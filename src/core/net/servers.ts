/** The stand-in server of development. */
const LOCAL = 'http://127.0.0.1:4110';
const appApi = process.env.EXPO_PUBLIC_APP_API_URL ?? LOCAL;

/**
 * Where the server sides are: settings of the build (`docs/settings.md` lists them). An address that begins with a slash is
 * on the page's own host, which only a browser has.
 */
export const servers = {
  appApi,
  backend: process.env.EXPO_PUBLIC_BACKEND_URL ?? LOCAL,
  /** The backend's public key, which names the project and opens nothing by itself. */
  publicKey: process.env.EXPO_PUBLIC_BACKEND_KEY ?? 'stand-in',
  /** The app-update file and the download page. */
  downloads: process.env.EXPO_PUBLIC_DOWNLOADS_URL ?? LOCAL,
  /** The company's own site. Older records have photos there. */
  website: process.env.EXPO_PUBLIC_WEBSITE_URL ?? 'https://tarvo.example',
  /** The pictures of maps, by zoom, column and row. */
  mapTiles: process.env.EXPO_PUBLIC_MAP_TILES_URL ?? `${appApi}/tiles/{z}/{x}/{y}.png`,
  /** The page on the rights to these pictures. */
  mapRights: process.env.EXPO_PUBLIC_MAP_RIGHTS_URL ?? 'https://tarvo.example/map-rights',
  /** Finds a place on a map by its name, which goes into `q`. */
  mapSearch: process.env.EXPO_PUBLIC_MAP_SEARCH_URL ?? 'https://maps.apple.com/',
  /** The folder of Leaflet 1.9.4, which draws them. */
  mapLibrary: process.env.EXPO_PUBLIC_MAP_LIBRARY_URL ?? `${appApi}/map-library/`,
  /** The map service that a place is opened in, outside the app. */
  outsideMaps: process.env.EXPO_PUBLIC_OUTSIDE_MAPS_URL ?? 'https://www.google.com',
} as const;
