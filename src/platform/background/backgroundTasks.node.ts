import { createBackgroundTasks } from './memoryBackgroundTasks';

export const backgroundTasks = createBackgroundTasks();
