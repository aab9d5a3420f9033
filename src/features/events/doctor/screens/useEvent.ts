import { usePathRead } from '@/core/feature/usePathRead';

import type { EventsBase } from '../../kit/useBase';
import { eventApi, parseEventDetail } from '../data/event';

export const useEvent = ({ source, served }: EventsBase, id: string) =>
  usePathRead(source, served?.view && id ? eventApi(id) : null, null, { parse: parseEventDetail });
