import { useRef, useState } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { newUuid } from '@/core/sync/outbox/outbox';
import { haptics } from '@/platform/haptics/haptics';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { pointOf } from '../../base/distance';
import { Err, Hint, Label } from '../../kit/captions';
import { ClinicPhotoCard } from '../../kit/ClinicPhotoCard';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { failureText, tell } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { look } from '../../kit/look';
import { isLocated, type SignShot } from '../../kit/signShot';
import { clientPath, clientSummaryPath } from '../../links';
import { queueNewClient } from '../data/queueNewClient';
import { EMPTY_FORM, inputOf, missingIn, submitVerdict } from '../model/newClientForm';
import { MatchRow } from '../parts/MatchRow';
import { NewClientFields } from '../parts/NewClientFields';
import { useTwinCheck } from './useTwinCheck';

const MOST_SHOWN = 5;

export function NewClient() {
  const t = useT();
  const nav = useNav();
  const [created, setCreated] = useState<{ id: string; name: string } | null>(null);
  if (!created) return <Form onCreated={setCreated} />;
  return (
    <CrmPage title={t('addClient.title')}>
      <CrmScroll>
        <FileCard>
          <IconRow
            icon="checkmark-circle"
            tone="green"
            title={t('addClient.done', { name: isolateText(created.name) })}
            sub={t('addClient.doneHint')}
          />
        </FileCard>
        <GlassCta label={t('doctor.openFile')} onPress={() => nav.replace(clientPath(created.id))} />
      </CrmScroll>
    </CrmPage>
  );
}

function Form({ onCreated }: { onCreated: (client: { id: string; name: string }) => void }) {
  const t = useT();
  const nav = useNav();
  const [uuid] = useState(newUuid);
  const isQueued = useRef(false);
  const [form, setForm] = useState(EMPTY_FORM);
  const [taken, setTaken] = useState<SignShot | null>(null);
  const [wasTried, setTried] = useState(false);
  const shot = taken && isLocated(taken) ? taken : null;
  const { matches, isOld, check, byNameOnly, again } = useTwinCheck(form, shot && pointOf(shot));
  const verdict = submitVerdict(form, shot !== null, check);
  const missing = missingIn(form, shot !== null);

  function submit(): void {
    setTried(true);
    if (verdict === 'exists') return tell(t('addClient.match.existsTitle'), t('addClient.match.existsBody'));
    if (verdict === 'unchecked') {
      again();
      return tell(t('addClient.needOnlineTitle'), t('addClient.needOnlineBody'));
    }
    if (verdict !== 'create' || !shot || isQueued.current) return;
    try {
      const id = queueNewClient(inputOf(form, uuid), shot);
      isQueued.current = true;
      haptics.play('success');
      onCreated({ id, name: form.arabic.trim() });
    } catch (error) {
      tell(t('addClient.submitFailedTitle'), failureText(t, error));
    }
  }
  const footer = (
    <>
      <Err text={wasTried && missing && t(`addClient.need_${missing}`)} />
      <GlassCta
        icon="checkmark"
        label={t(verdict === 'wait' ? 'addClient.checking' : 'addClient.submit')}
        disabled={verdict === 'wait'}
        onPress={submit}
      />
    </>
  );
  return (
    <CrmPage title={t('addClient.title')} footer={footer}>
      <CrmScroll>
        <NewClientFields form={form} onChange={(patch) => setForm((last) => ({ ...last, ...patch }))}>
          {matches.length > 0 && (
            <View style={[look.stack, isOld && look.dimmed]}>
              <Label text={t('addClient.match.title')} />
              {matches
                .filter(({ strong }, at) => strong || at < MOST_SHOWN)
                .map((match) => (
                  <MatchRow
                    key={match.id}
                    match={match}
                    onPress={() =>
                      nav.open((match.list_status === 'not_mine' ? clientSummaryPath : clientPath)(match.id))
                    }
                  />
                ))}
            </View>
          )}
          <Hint text={byNameOnly && t('addClient.match.offline')} />
        </NewClientFields>
        <ClinicPhotoCard
          title={t('addClient.photo')}
          hint={t('addClient.photoHint')}
          uri={shot?.uri ?? null}
          error={taken && !shot ? t('addClient.noPlace') : null}
          onShot={setTaken}
        />
      </CrmScroll>
    </CrmPage>
  );
}
