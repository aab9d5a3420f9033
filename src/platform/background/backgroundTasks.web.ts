import { createBackgroundTasks, type MemoryBackgroundTasks } from './memoryBackgroundTasks';

declare global {
  interface Window {
    /** For development: `await tarvoBackground.runNow()`. */
    tarvoBackground?: MemoryBackgroundTasks;
  }
}

export const backgroundTasks = createBackgroundTasks();
window.tarvoBackground = backgroundTasks;
