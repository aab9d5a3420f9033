import { frames } from '@/platform/frames/frames';

import { deadline } from './deadline';

const LONGEST_MS = 300;

/** Lets touches and drawing go first. Comes to an end although they never pause, or the app is out of sight. */
export const breathe = (): Promise<void> => deadline(new Promise<void>(frames.idle), LONGEST_MS, () => undefined);
