export interface Frames {
  /** Before the next picture is drawn. Never comes while the app is not seen. */
  next(callback: () => void): void;
  /** When touches and animations leave time for other work. */
  idle(callback: () => void): void;
}

export const frames: Frames = {
  next: (callback) => void requestAnimationFrame(callback),
  idle: (callback) => void requestIdleCallback(callback),
};
