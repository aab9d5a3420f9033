import type { PropsWithChildren } from 'react';

import { TabPage } from '@/ui/dock/TabPage';
import { KeyboardAvoid } from '@/ui/form/KeyboardAvoid';
import { FlatFinish } from '@/ui/theme/finish';

/** The shell of a read screen: a quiet page that makes room for the keyboard. */
export function Frame({ children }: PropsWithChildren) {
  return (
    <FlatFinish>
      <TabPage>
        <KeyboardAvoid>{children}</KeyboardAvoid>
      </TabPage>
    </FlatFinish>
  );
}
