import { createNotifications } from './memoryNotifications';

export const notifications = createNotifications();
