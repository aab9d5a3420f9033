import type { UseQueryResult } from '@tanstack/react-query';

import { getQueued } from '@/core/feature/queued';
import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { dateTime } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';

import { pendingCreateOp } from '../../base/pendingCreateOp';
import type { ClientProfile } from '../../clientbook/clientProfile';
import { failedLine } from '../../kit/failureText';
import { Notice, Waiting } from '../../kit/Notice';
import { VendaroOrdersCard } from '../../VendaroOrdersCard';
import { AboutCard } from './AboutCard';
import { ContactCard } from './ContactCard';
import { PointsCard, ReturnsCard, VendaroCard } from './figureCards';
import { FlagsCard } from './FlagsCard';
import { LadderCard } from './LadderCard';
import { LinksCard } from './LinksCard';
import { NotesCard } from './NotesCard';
import { PurchasesCard } from './PurchasesCard';
import { VisitsOrdersCard } from './VisitsOrdersCard';

export function ClientProfileTab({ clientId, read }: { clientId: string; read: UseQueryResult<ClientProfile> }) {
  const ctx = useCtx(useNow());
  const p = read.data;
  if (!p) {
    const failed = failedLine(ctx.t, 'clientProfile.failed', read.error);
    return failed ? <Notice text={failed} onRetry={() => void read.refetch()} /> : <Waiting />;
  }
  const creating = pendingCreateOp(clientId);
  const isOnServer = !creating;
  const isRefused = creating !== null && getQueued(creating)?.status === 'failed';
  const buys = isOnServer && p.kind === 'pharmacy';
  const savedAt = dateTime(ctx, p.offline?.saved_at);
  const isUnread = isOnServer && p.offline?.saved_at === null;
  const card = {
    ctx,
    p,
    clientId,
    none: (text: TextKey) => ctx.t(isUnread ? 'clientProfile.unread' : text),
  };
  return (
    <>
      {!isOnServer && <Notice warn text={ctx.t(isRefused ? 'clientProfile.refused' : 'clientProfile.unsent')} />}
      {isOnServer && p.offline && (
        <Notice
          warn
          text={savedAt ? ctx.t('clientProfile.savedAt', { when: savedAt }) : ctx.t('clientProfile.partial')}
        />
      )}
      <FlagsCard {...card} />
      {buys && <PurchasesCard clientId={clientId} />}
      <AboutCard {...card} />
      <ContactCard {...card} />
      <NotesCard {...card} />
      {isOnServer && <LadderCard {...card} />}
      <LinksCard {...card} />
      {isOnServer && <VisitsOrdersCard {...card} />}
      {buys && <VendaroOrdersCard clientId={clientId} />}
      {buys && <VendaroCard {...card} />}
      <PointsCard {...card} />
      <ReturnsCard {...card} />
    </>
  );
}
