const SECURE = /^https:\/\//i;
/** Also a bare host with a port reads as one. */
const SCHEME = /^[a-z][a-z\d+.-]*:/i;

/** What a meeting's link opens; null for anything but https. */
export function linkUrl(link: string | null | undefined): string | null {
  const text = link?.trim();
  if (!text) return null;
  if (SECURE.test(text)) return text;
  return SCHEME.test(text) ? null : `https://${text}`;
}

export const linkText = (url: string): string => url.trim().replace(/^https?:\/\//i, '');
