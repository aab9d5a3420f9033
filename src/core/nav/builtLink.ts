import { resolveUrl } from './resolveUrl';

/** The path when this build has a screen there, else null: no row leads nowhere. */
export const builtLink = (path: string | null | undefined): string | null => (path && resolveUrl(path) ? path : null);
