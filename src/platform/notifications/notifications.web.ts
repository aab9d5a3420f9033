import { createNotifications, type MemoryNotifications, type Scheduled } from './memoryNotifications';

declare global {
  interface Window {
    /** For development: `tarvoNotifications.tap('1', { kind: 'approval.waiting' })`. */
    tarvoNotifications?: MemoryNotifications;
  }
}

const SAVED_KEY = 'tarvo-scheduled-notifications';
const BANNER_MS = 8000;
const BANNER_STYLE = `position: fixed; z-index: 9999; top: 8px; inset-inline: 8px; max-width: 420px; margin: auto;
  padding: 12px 16px; border: 0; border-radius: 16px; background: #26262b; color: #fff; font: 14px/1.5 sans-serif;
  text-align: start; white-space: pre-line; cursor: pointer`;

function readSaved(): Scheduled[] {
  try {
    return [...(JSON.parse(localStorage.getItem(SAVED_KEY) ?? '[]') as Scheduled[])];
  } catch {
    return [];
  }
}

let banner: { readonly id: string; readonly element: HTMLElement } | null = null;

/** The newest notification, as a phone drops it from the top. */
function showBanner(phone: MemoryNotifications): void {
  const newest = phone.shown.at(-1);
  if (newest?.id === banner?.id) return;
  banner?.element.remove();
  banner = null;
  if (!newest) return;
  const element = Object.assign(document.createElement('button'), {
    dir: 'auto',
    textContent: `${newest.title}\n${newest.body}`,
  });
  element.style.cssText = BANNER_STYLE;
  element.addEventListener('click', () => {
    element.remove();
    phone.tap(newest.id, newest.data);
  });
  document.body.append(element);
  setTimeout(() => element.remove(), BANNER_MS);
  banner = { id: newest.id, element };
}

export const notifications = createNotifications({
  saved: readSaved(),
  onChange(phone) {
    localStorage.setItem(SAVED_KEY, JSON.stringify(phone.scheduled));
    showBanner(phone);
  },
});
window.tarvoNotifications = notifications;
