import type { ReactNode } from 'react';

import type { ShareRow } from '../../bi/shareRow';
import type { BiBase } from '../../bi/useBiBase';

export interface TabProps {
  readonly base: BiBase;
  /** The filters in force, above the list. */
  readonly header: ReactNode;
  readonly onPeek: (row: ShareRow) => void;
}
