import { stripIsolates } from '@/core/format/bidi';
import type { Translate } from '@/core/lang/i18n';
import type { IconName } from '@/ui/icon/glyphs';

import type { TaskPrefill } from '../task-sheets/newTask';

export interface MenuAction {
  /** One of a kind in its menu; "copy" stays open for a moment to say that it worked. */
  readonly key: string;
  readonly icon: IconName;
  readonly label: string;
  readonly onPress: () => void;
  readonly danger?: boolean;
  /** Not possible now. */
  readonly disabled?: boolean;
}

/** What a row tells of itself when it is held down. */
export interface LongPressItem {
  readonly title: string;
  readonly sub?: string | null;
  /** In place of the title and the line under it, for copying and sharing. */
  readonly copyText?: string | null;
  readonly task?: TaskPrefill | null;
  /** What a question about it is about, and how that is called. */
  readonly ask?: { readonly ctx: object; readonly label: string } | null;
  readonly open?: () => void;
  readonly openLabel?: string;
  readonly extra?: readonly MenuAction[];
  readonly tail?: readonly MenuAction[];
}

export type MenuHandlers = Readonly<Record<'task' | 'ask' | 'copy' | 'share', () => void>>;

export function menuActions(item: LongPressItem, t: Translate, handlers: MenuHandlers): MenuAction[] {
  const { task, ask, open, openLabel, extra = [], tail = [] } = item;
  const actions: (MenuAction | false | null | undefined)[] = [
    task && { key: 'task', icon: 'plus', label: t('founders.lp_make_task'), onPress: handlers.task },
    ask && { key: 'ask', icon: 'spark', label: t('founders.lp_ask'), onPress: handlers.ask },
    open && { key: 'open', icon: 'chevronRight', label: openLabel ?? t('founders.open_details'), onPress: open },
    ...extra,
    { key: 'copy', icon: 'copy', label: t('founders.lp_copy'), onPress: handlers.copy },
    { key: 'share', icon: 'share', label: t('founders.lp_share'), onPress: handlers.share },
    ...tail,
  ];
  return actions.filter((action) => action !== false && action !== null && action !== undefined);
}

/** As other apps get it: our direction marks would be boxes there. */
export const itemText = ({ title, sub, copyText }: LongPressItem): string =>
  stripIsolates(copyText ?? (sub ? `${title}\n${sub}` : title));
