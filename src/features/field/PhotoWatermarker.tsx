import { stamp } from '@/platform/stamp/stamp';

/** Draws the stamps of `watermarkPhoto`. The app's root holds the one that there may be. */
export const PhotoWatermarker = () => <stamp.Host />;
