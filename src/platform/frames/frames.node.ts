import type { Frames } from './frames';

/** Tests: nothing is drawn, so there is always time. */
export const frames: Frames = {
  next: (callback) => void setImmediate(callback),
  idle: (callback) => void setImmediate(callback),
};
