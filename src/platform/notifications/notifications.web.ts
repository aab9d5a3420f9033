import { createNotifications, type MemoryNotifications } from './memoryNotifications';

declare global {
  interface Window {
    /** For development: `tarvoNotifications.tap('1', { kind: 'approval.waiting' })`. */
    tarvoNotifications?: MemoryNotifications;
  }
}

export const notifications = createNotifications();
window.tarvoNotifications = notifications;
