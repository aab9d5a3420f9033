import { useNav } from '@/core/feature/useNav';
import { useT } from '@/core/lang/useT';
import { INBOX_PATH } from '@/core/nav/links';
import { GlassIconBtn } from '@/ui/looks/glass/GlassIconBtn';

const MOST = 99;

export function NotificationsBell({ unread }: { unread: number }) {
  const t = useT();
  const nav = useNav();
  return (
    <GlassIconBtn
      icon={unread > 0 ? 'notifications' : 'notifications-outline'}
      badge={unread > MOST ? `${MOST}+` : unread || null}
      label={unread > 0 ? t('bonusApp.bellUnread', { n: unread }) : t('bonusApp.bell')}
      hint={t('bonusApp.bellHint')}
      onPress={() => nav.open(INBOX_PATH)}
    />
  );
}
