/** What somebody can do about the own photo. */
export type PhotoChoice = 'camera' | 'library' | 'remove';
