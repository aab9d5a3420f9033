import { openLink } from '@/platform/links/openLink';

import type { PharmacyAction } from '../model/pharmacyItem';

/** A place alone only moves the map there; asked for by name, it is marked. */
export const mapsUrl = (url: string): string => url.replace(/^geo:(-?[\d.]+,-?[\d.]+)$/, '$&?q=$1');

/** A link that no app takes does nothing. */
export function openAction({ id, url }: PharmacyAction): void {
  if (url) void openLink(id === 'directions' ? mapsUrl(url) : url);
}
