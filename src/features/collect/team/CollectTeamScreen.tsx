import { ask } from '@/core/feature/ask';
import { isolate } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { useCashbox } from '@/features/payroll/useCashbox';
import { GhostButton } from '@/ui/button/GhostButton';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt, iqd } from '@/ui/looks/collect/collectText';
import { Pill } from '@/ui/looks/collect/Pill';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { OnceRead } from '@/ui/sheet/OnceRead';

import { collectWrites } from '../data/collectWrites';
import { isolateWritten } from '../data/sayer';
import { type BlacklistProposal, useCollectTeam } from '../data/teamReads';
import { useCollectMe } from '../data/useCollectMe';
import { AmountRow } from '../kit/AmountRow';
import { Meta, Title } from '../kit/captions';
import { ExpiryLinkCard } from '../kit/expiryCards';
import { DiscountsCard, ReportsCard, ReturnsCard } from '../kit/InboxCards';
import { Wrap } from '../kit/layout';
import { Page } from '../kit/Page';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';
import { COLLECT_DEBTS_PATH, collectAccountsPath } from '../links';
import { TeamCollectedCard } from './TeamCollectedCard';

export function CollectTeamScreen() {
  const { ctx, t, nav } = useCollect();
  const seesDebts = useCollectMe().data?.debts_view === true;
  return (
    <Page title={t('collect.team_title')} back="/services" query={useCollectTeam()}>
      {({ members, blacklist }) => (
        <>
          {seesDebts && <CashboxCard />}
          <ReturnsCard ctx={ctx} />
          <ReportsCard ctx={ctx} />
          <DiscountsCard ctx={ctx} />
          {blacklist.map((proposal) => (
            <ProposalCard key={proposal.cust_acc} {...proposal} />
          ))}
          <TeamCollectedCard />
          <SectionHead title={t('collect.team_debts')} />
          {members.map(({ salesman_no, name, open_iqd, overdue_iqd, accounts }) => (
            <AmountRow
              key={salesman_no}
              title={name}
              meta={t('collect.team_member', { n: accounts, overdue: fmt(overdue_iqd) })}
              amount={open_iqd}
              path={collectAccountsPath(salesman_no)}
            />
          ))}
          <ExpiryLinkCard />
          {seesDebts && (
            <GhostButton icon="wallet" label={t('collect.debts_title')} onPress={() => nav.open(COLLECT_DEBTS_PATH)} />
          )}
        </>
      )}
    </Page>
  );
}

function CashboxCard() {
  const { ctx, t } = useCollect();
  const cashbox = useCashbox(true);
  if (!cashbox) return null;
  return (
    <CardRow>
      <Meta text={t('collect.cashbox_title')} />
      <SectionHead title={iqd(ctx, cashbox.amount)} />
      <Meta text={cashbox.asOf && t('collect.cashbox_note', { date: dmy(cashbox.asOf) })} />
    </CardRow>
  );
}

function ProposalCard({ cust_acc, name, by, reason }: BlacklistProposal) {
  const { t } = useCollect();
  const write = useCollectWrite();
  const decide = (approve: boolean) => void write.send(collectWrites.decideBlacklist(cust_acc, approve));
  async function confirm(): Promise<void> {
    const buttons = [
      { key: 'no', label: t('collect.cancel'), style: 'cancel' },
      { key: 'yes', label: t('collect.confirm_approve'), style: 'destructive' },
    ] as const;
    if ((await ask({ title: t('collect.blacklist_ask', { name }), buttons })) === 'yes') decide(true);
  }
  return (
    <CardRow>
      <Title text={name} />
      <Pill tone="amber" text={t('collect.blacklist_proposed')} />
      <Meta text={`${isolate(by)}: ${isolateWritten(reason)}`} />
      {write.notice && <ErrorLine text={write.notice} />}
      <OnceRead>
        <Wrap>
          <GhostButton danger label={t('collect.approve')} disabled={write.busy} onPress={() => void confirm()} />
          <GhostButton label={t('collect.reject')} disabled={write.busy} onPress={() => decide(false)} />
        </Wrap>
      </OnceRead>
    </CardRow>
  );
}
