import { BonusIndex } from '@/features/field/bonus/screens/BonusIndex';
import { useUnreadCount } from '@/features/inbox/data/useUnreadCount';

export default function Route() {
  return <BonusIndex unread={useUnreadCount()} />;
}
