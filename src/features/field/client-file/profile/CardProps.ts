import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { ClientProfile } from '../../clientbook/clientProfile';

export interface CardProps {
  ctx: ViewContext;
  p: ClientProfile;
  clientId: string;
  /** What a card without entries says: there are none, or nobody has read them yet. */
  none: (text: TextKey) => string;
}
