import type { ViewProps } from 'react-native';

import type { Translate } from '@/core/lang/i18n';
import type { Tab } from '@/core/nav/tabs';
import { joinA11y } from '@/ui/text/joinA11y';
import { hidden as hiddenFromReaders } from '@/ui/theme/hidden';

import type { TabBadge } from './tabBadges';

function labelOf({ badge, labelKey }: Tab, count: number, t: Translate): string {
  if (badge === 'inbox') return t('common.tab_inbox_unread_a11y', { count });
  const label = t(labelKey);
  return badge === 'approvals' && count > 0 ? joinA11y(label, t('inbox.waiting_count_a11y', { n: count })) : label;
}

/** A tab with its count, which is only to be seen otherwise. */
export const tabA11y = (tab: Tab, selected: boolean, { count }: TabBadge, t: Translate): ViewProps => ({
  accessibilityRole: 'tab',
  accessibilityLabel: labelOf(tab, count ?? 0, t),
  'aria-selected': selected,
});

export const dockContainerA11y = (hidden: boolean, t: Translate): ViewProps => ({
  accessibilityRole: 'tablist',
  accessibilityLabel: t('common.main_navigation'),
  ...hiddenFromReaders(hidden),
});
