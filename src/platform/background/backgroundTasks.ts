import * as BackgroundTask from 'expo-background-task';
import * as TaskManager from 'expo-task-manager';

import type { BackgroundTasks } from './port';

const { Failed, Success } = BackgroundTask.BackgroundTaskResult;

export const backgroundTasks: BackgroundTasks = {
  define: (name, run) => TaskManager.defineTask(name, async () => ((await run()) ? Success : Failed)),
  isRestricted: async () => (await BackgroundTask.getStatusAsync()) === BackgroundTask.BackgroundTaskStatus.Restricted,
  isRegistered: TaskManager.isTaskRegisteredAsync,
  register: (name, minimumInterval) => BackgroundTask.registerTaskAsync(name, { minimumInterval }),
  unregister: BackgroundTask.unregisterTaskAsync,
};
