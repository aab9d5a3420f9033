import { servers } from '@/core/net/servers';

const hostOf = (address: string): string => /^https?:\/\/([^/:]+)/i.exec(address)?.[1]?.toLowerCase() ?? '';

/** Where photos of older records may lie. */
export const PHOTO_HOSTS: readonly string[] = [
  hostOf(servers.backend),
  hostOf(servers.website),
  `www.${hostOf(servers.website)}`,
];

/** The address without blanks around it, or null when a photo must not be loaded from there. */
export function allowedPhoto(url: unknown): string | null {
  const address = typeof url === 'string' ? url.trim() : '';
  const host = /^https:\/\/([^/?#:@]+)(?=[/?#]|$)/i.exec(address)?.[1];
  return host && PHOTO_HOSTS.includes(host.toLowerCase()) ? address : null;
}

export const accountPhotoUris = (a: unknown, b: unknown): string[] => [
  ...new Set([a, b].map(allowedPhoto).filter((uri) => uri !== null)),
];
