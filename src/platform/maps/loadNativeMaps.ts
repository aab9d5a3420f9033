/** The part of the build's configuration that tells whether Google's maps may be used. */
interface MapsConfig {
  readonly android?: { readonly config?: { readonly googleMaps?: { readonly apiKey?: unknown } } } | null;
}

export function hasAndroidGoogleMapsKey(appConfig: MapsConfig | null | undefined): boolean {
  const key = appConfig?.android?.config?.googleMaps?.apiKey;
  return typeof key === 'string' && key.trim() !== '';
}

export const canUseNativeMaps = (platform: string, appConfig: MapsConfig | null | undefined): boolean =>
  platform === 'ios' || (platform === 'android' && hasAndroidGoogleMapsKey(appConfig));

/** The phone's own maps, or null where only web pages can show one. */
export function loadNativeMaps<Maps>(
  platform: string,
  appConfig: MapsConfig | null | undefined,
  loader: () => Maps,
): Maps | null {
  if (!canUseNativeMaps(platform, appConfig)) return null;
  try {
    return loader();
  } catch {
    return null;
  }
}
