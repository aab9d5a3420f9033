import { DOCK } from '@/ui/dock/dockGeometry';
import { Glyph } from '@/ui/icon/Glyph';

/** On a grid of 24 by 24, with more air than other icons: they stand alone above a word. */
export const TAB_ICON_MARKUP: Readonly<Record<string, string>> = {
  sun: '<circle cx="12" cy="12" r="4"/><path d="M12 2.5v2M12 19.5v2M2.5 12h2M19.5 12h2M5.3 5.3l1.4 1.4M17.3 17.3l1.4 1.4M5.3 18.7l1.4-1.4M17.3 6.7l1.4-1.4"/>',
  grid: '<rect x="3.5" y="3.5" width="7" height="7" rx="2"/><rect x="13.5" y="3.5" width="7" height="7" rx="2"/><rect x="3.5" y="13.5" width="7" height="7" rx="2"/><rect x="13.5" y="13.5" width="7" height="7" rx="2"/>',
  inbox:
    '<path d="M6 5.5h12l2.5 8V19a1.5 1.5 0 0 1-1.5 1.5H5A1.5 1.5 0 0 1 3.5 19v-5.5Z"/><path d="M3.5 13.5H9a3 2.5 0 0 0 6 0h5.5"/>',
  me: '<circle cx="12" cy="8" r="3.6"/><path d="M4.5 20a7.6 6.4 0 0 1 15 0"/>',
};

export const TAB_ICON_STROKE = { inactive: 1.8, active: 1.9 } as const;

const strokeOf = (active: boolean) => TAB_ICON_STROKE[active ? 'active' : 'inactive'];

export function TabIcon({ name, color, active }: { name: string; color: string; active: boolean }) {
  return <Glyph glyph={TAB_ICON_MARKUP[name]} color={color} size={DOCK.icon} strokeWidth={strokeOf(active)} />;
}
