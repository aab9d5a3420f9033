import { perState } from '../area';

/** The day of each person's last reminder. */
export const nudgedOn = perState(() => new Map<string, string>());
