export const PLATFORMS = ['facebook', 'instagram'] as const;
export type Platform = (typeof PLATFORMS)[number];

/** The known ones of a list, each once and in their order. */
export const platformsOf = (list: unknown): Platform[] =>
  PLATFORMS.filter((platform) => Array.isArray(list) && list.includes(platform));
