export const ME_PATH = '/me';

/** The list of the app's own videos. */
export const GUIDE_PATH = '/me/guide';
export const guidePlayPath = (n: number): string => `/guide/${n}`;
