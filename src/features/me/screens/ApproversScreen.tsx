import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useWrite } from '@/core/feature/useWrite';
import { isolate } from '@/core/format/bidi';
import { initials, pick, run } from '@/core/format/names';
import { GhostButton } from '@/ui/button/GhostButton';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { ConfirmSheet } from '@/ui/looks/me/ConfirmSheet';
import { PersonRow } from '@/ui/looks/me/PersonRow';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { NoteLine } from '@/ui/status/NoteLine';
import { SkeletonCard } from '@/ui/status/SkeletonCard';
import { StateCard } from '@/ui/status/StateCard';

import { useApprovers } from '../approvers/useApprovers';
import { type Approver, approversWrite } from '../data/sampleApprovers';
import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { SAMPLE_APPROVERS_ADD_PATH } from '../links';
import { ErrorCard } from '../parts/ErrorCard';
import { SettingsPage } from '../parts/SettingsPage';
import { useMeNav } from '../useMeNav';

/** The people whose word lets free samples go out. */
export function ApproversScreen() {
  const me = useMe();
  const ctx = useMeCtx(me.now);
  const { open } = useMeNav();
  const { fetch, data, reload, isMade } = useApprovers(me);
  const [leaving, setLeaving] = useState<Approver | null>(null);
  const { busy, notice, refuse, send } = useWrite();

  async function remove(person: Approver): Promise<void> {
    const change = { add: [], remove: [person.id] };
    const end = await send(approversWrite(change));
    if (end && (await isMade(change, end))) refuse(null);
    setLeaving(null);
  }

  const { t, lang } = ctx;
  const approvers = data?.approvers ?? [];
  const name = isolate(pick(leaving?.name, lang));
  return (
    <SettingsPage
      title={t('sales.sample_approvals')}
      over={
        <ConfirmSheet
          visible={leaving !== null}
          danger
          title={t('me.approvers_remove_q', { name })}
          body={t('me.approvers_remove_body')}
          confirm={t('me.approvers_remove_yes')}
          cancel={t('common.cancel')}
          busy={busy ? t('me.approvers_saving') : null}
          onConfirm={() => void (me.inert || !leaving || remove(leaving))}
          onClose={() => setLeaving(null)}
        />
      }
    >
      <NoteLine text={t('me.approvers_intro')} />
      <View style={styles.column}>
        {notice && <ErrorBanner text={notice} />}
        {fetch === 'error' && (
          <ErrorCard title={t('today.not_loaded')} action={t('today.try_again')} onAction={() => void reload()} />
        )}
        {!data && fetch === 'loading' && <SkeletonCard />}
        {data && approvers.length === 0 && (
          <StateCard icon="users" title={t('me.approvers_empty')} body={t('me.approvers_empty_body')} />
        )}
        {approvers.length > 0 && (
          <Card>
            {approvers.map((person, at) => (
              <Fragment key={person.id}>
                {at > 0 && <Divider inset={66} />}
                <PersonRow
                  initials={initials(person.name, lang)}
                  name={pick(person.name, lang)}
                  meta={pick(person.job, lang)}
                  trailing={
                    <RoundIcon
                      icon="cross"
                      accessibilityLabel={t('me.approvers_remove_a11y', { name: run(person.name, lang) })}
                      onPress={() => setLeaving(person)}
                    />
                  }
                />
              </Fragment>
            ))}
          </Card>
        )}
        {data && (
          <GhostButton icon="plus" label={t('me.approvers_add')} onPress={() => open(SAMPLE_APPROVERS_ADD_PATH)} />
        )}
      </View>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({ column: { gap: 14, marginTop: 14 } });
