import { type PropsWithChildren, useState } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { useStepBack } from '@/ui/page/useStepBack';

import { isQueued } from '../../base/sendOrQueue';
import { requestClientChange } from '../../clientbook/clientChanges';
import type { CrmClient } from '../../clientbook/crmClient';
import { Err } from '../../kit/captions';
import { ClinicPhotoCard } from '../../kit/ClinicPhotoCard';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { showCrmToast } from '../../kit/CrmToast';
import { LabelledInput } from '../../kit/LabelledInput';
import { look } from '../../kit/look';
import { Sheet } from '../../kit/Sheet';
import { isLocated, type SignShot } from '../../kit/signShot';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { CHANGE_FIELDS, type ChangeField, changesOf, firstValue, NO_CHANGE } from '../model/changeDraft';
import { ChangeFieldCard } from './ChangeFieldCard';

interface Props {
  client: CrmClient;
  visible: boolean;
  onClose: () => void;
}

/**
 * Asks a manager to change the client's record. It goes around the screen, whose place the camera takes for the photo
 * of a new pin: inside a sheet Android may draw that black.
 */
export function ClientChangeSheet({ client, visible, onClose, children }: PropsWithChildren<Props>) {
  const t = useT();
  const write = useFieldWrite('clientChange.sheet.failed');
  const [draft, setDraft] = useState(NO_CHANGE);
  const [camera, setCamera] = useState<'off' | 'on' | 'no_place'>('off');
  const { values, shot, note } = draft;
  const changes = changesOf(client, draft);
  useStepBack(camera === 'off' ? null : () => setCamera('off'));
  const put = (field: ChangeField, value: string | undefined) =>
    setDraft({ ...draft, values: { ...values, [field]: value } });

  function take(taken: SignShot): void {
    setDraft({ ...draft, shot: isLocated(taken) ? taken : null });
    setCamera(isLocated(taken) ? 'off' : 'no_place');
  }
  async function send(): Promise<void> {
    if (!changes) return;
    const end = await write.send(
      requestClientChange({ clientId: client.id, changes, note: note.trim() || null, shot }),
    );
    if (end?.kind !== 'done') return;
    showCrmToast(t(isQueued(end) ? 'clientChange.sheet.queued' : 'clientChange.sheet.sent'));
    setDraft(NO_CHANGE);
    onClose();
  }
  return (
    <>
      <View style={{ flex: 1, display: camera === 'off' ? 'flex' : 'none' }}>{children}</View>
      {camera !== 'off' && (
        <CrmPage title={t('clientChange.field.location')} onBack={() => setCamera('off')}>
          <CrmScroll>
            <ClinicPhotoCard
              title={t('clientChange.sheet.photo')}
              hint={t('clientChange.sheet.needsPhoto')}
              uri={null}
              error={camera === 'no_place' ? t('addClient.noPlace') : null}
              onShot={take}
            />
          </CrmScroll>
        </CrmPage>
      )}
      <Sheet
        visible={visible && camera === 'off'}
        onClose={onClose}
        title={t('clientChange.sheet.title')}
        sub={t('clientChange.sheet.hint')}
        footer={
          <View style={look.stack}>
            <Err text={write.notice} />
            <GlassCta
              icon="paper-plane"
              label={t('clientProfile.editSheet.send')}
              disabled={write.busy || !changes}
              onPress={() => void send()}
            />
          </View>
        }
      >
        {CHANGE_FIELDS.filter((field) => field !== 'speciality' || client.client_type !== 'pharmacy').map((field) => (
          <ChangeFieldCard
            key={field}
            field={field}
            value={values[field]}
            hasShot={shot !== null}
            onToggle={() => put(field, values[field] === undefined ? firstValue(client, field) : undefined)}
            onChange={(value) => put(field, value)}
            onCamera={() => setCamera('on')}
          />
        ))}
        <LabelledInput
          inside
          label={t('clientTools.note')}
          value={note}
          onChangeText={(text) => setDraft({ ...draft, note: text })}
          maxLength={500}
        />
      </Sheet>
    </>
  );
}
