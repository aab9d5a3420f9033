import { useRouter } from 'expo-router';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use } from 'react';

import { lookUp } from '@/core/feature/lookUp';
import type { TextKey } from '@/core/lang/i18n';

import { useBack } from '../../kit/useBack';
import { FOUNDERS_ASK_PATH, FOUNDERS_HOME } from '../../links';

const TAB_LABELS = {
  reports: 'founders.tab_reports',
  tasks: 'founders.tab_tasks',
} as const satisfies Readonly<Record<string, TextKey>>;

interface WayBack {
  readonly labelKey: TextKey;
  go(): void;
}

/** To the assistant's start, or to the page of the area from which a question was asked. */
export function useWayBack(from: string | null | undefined): WayBack {
  const router = useRouter();
  const tabs = use(NavigationContext)?.getParent();
  const toStart = useBack(FOUNDERS_ASK_PATH);
  const [home, section = 'index'] = from?.split('/').slice(1) ?? [];
  if (!from || `/${home}` !== FOUNDERS_HOME) return { labelKey: 'founders.tab_ask', go: toStart };
  return {
    labelKey: lookUp(TAB_LABELS, section) ?? 'founders.tab_today',
    go() {
      // a tab that is open has kept its filters, which the path does not name
      const isOpen = tabs?.getState().routes.some(({ name, state }) => name === section && state);
      if (isOpen) tabs?.navigate(section as never);
      else router.navigate(from);
    },
  };
}
