import type { ViewContext } from '@/core/format/viewContext';

import type { ClientProfile } from '../../clientbook/clientProfile';

export interface CardProps {
  ctx: ViewContext;
  p: ClientProfile;
  clientId: string;
}
