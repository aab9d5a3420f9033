import { type ReactElement, use } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { TapShield } from '@/ui/sheet/TapShield';
import { EDGE_PILL_HEIGHT, EdgePill } from '@/ui/status/EdgePill';
import { OfflineClaim } from '@/ui/status/OfflineClaim';
import { usePageAge } from '@/ui/status/usePageAge';

/** A page, and at its upper edge how old its data is. The page makes room, so that nothing is covered. */
function AgedPage({ children }: { children: ReactElement }) {
  const insets = use(SafeAreaInsetsContext);
  const age = usePageAge();
  return (
    <>
      <SafeAreaInsetsContext value={age && insets ? { ...insets, top: insets.top + EDGE_PILL_HEIGHT } : insets}>
        {children}
      </SafeAreaInsetsContext>
      {age && (
        <>
          <OfflineClaim />
          <EdgePill {...age} />
        </>
      )}
      <TapShield />
    </>
  );
}

/** The `screenLayout` of every navigator of pages. */
export const pageLayout = ({ children }: { children: ReactElement }) => <AgedPage>{children}</AgedPage>;
