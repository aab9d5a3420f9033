import { Fragment, useState } from 'react';
import { View } from 'react-native';

import { recordOf } from '@/core/feature/parse';
import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { isQueued } from '../../base/sendOrQueue';
import type { ClientProfile } from '../../clientbook/clientProfile';
import { saveProfile } from '../../clientbook/profileWrites';
import { Err, Label } from '../../kit/captions';
import { ChoiceChips } from '../../kit/ChoiceChips';
import { look } from '../../kit/look';
import { Sheet } from '../../kit/Sheet';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { draftOf, editOf } from '../model/profileDraft';
import { attrText, BEST_TIME_VALUES, bestTimeLabel, PROFILE_CHOICES, profileKeysFor } from '../profileKeys';
import { NearestPharmacyPicker } from './NearestPharmacyPicker';
import { WarehousePicker } from './WarehousePicker';

interface Props {
  clientId: string;
  profile: ClientProfile;
  visible: boolean;
  onClose: () => void;
  /** False: the change waits for a manager. */
  onDone: (applied: boolean) => void;
}

/** Every opening has a form of its own, which a profile that is read again meanwhile leaves alone. */
export function ProfileEditSheet(props: Props) {
  const [opening, setOpening] = useState({ visible: props.visible, count: 0 });
  if (opening.visible !== props.visible)
    setOpening({ visible: props.visible, count: opening.count + Number(props.visible) });
  return <Form key={opening.count} {...props} />;
}

function Form({ clientId, profile, visible, onClose, onDone }: Props) {
  const t = useT();
  const write = useFieldWrite('clientProfile.editSheet.failed');
  const [before] = useState(() => draftOf(profile));
  const [draft, setDraft] = useState(before);
  const { answers } = draft;
  const [keys, edit] = [profileKeysFor(profile.kind, answers), editOf(before, draft)];
  const answer = (key: string, value: string | null) => setDraft({ ...draft, answers: { ...answers, [key]: value } });
  async function save(): Promise<void> {
    const end = await write.send(saveProfile(clientId, edit));
    if (end?.kind === 'done')
      onDone(isQueued(end) ? profile.can_edit_direct : recordOf(end.answer)['applied'] === true);
  }
  const footer = (
    <View style={look.stack}>
      <Err text={write.notice} />
      <GlassCta
        icon={profile.can_edit_direct ? 'checkmark' : 'paper-plane'}
        label={t(profile.can_edit_direct ? 'clientProfile.editSheet.save' : 'clientProfile.editSheet.send')}
        disabled={write.busy || Object.keys(edit).length === 0}
        onPress={() => void save()}
      />
    </View>
  );
  const title = t(
    profile.kind === 'pharmacy' ? 'clientProfile.editSheet.titlePharmacy' : 'clientProfile.editSheet.title',
  );
  return (
    <Sheet visible={visible} onClose={onClose} title={title} footer={footer}>
      {keys.map(
        (key) =>
          PROFILE_CHOICES[key] && (
            <Fragment key={key}>
              <Label text={t(`clientProfile.attr.${key}`)} />
              <ChoiceChips
                label={t(`clientProfile.attr.${key}`)}
                choices={PROFILE_CHOICES[key].map((value) => [value, attrText(key, value, t) ?? value])}
                value={answers[key]}
                onPick={(value) => answer(key, value)}
              />
            </Fragment>
          ),
      )}
      {keys.includes('best_time') && (
        <>
          <Label text={t('clientProfile.editSheet.bestTime')} />
          <ChoiceChips
            label={t('clientProfile.editSheet.bestTime')}
            choices={BEST_TIME_VALUES.map((value) => [value, bestTimeLabel(value, t)])}
            value={answers['best_time']}
            onPick={(value) => answer('best_time', value === answers['best_time'] ? null : value)}
          />
        </>
      )}
      {profile.kind === 'pharmacy' ? (
        <WarehousePicker value={draft.warehouses} onChange={(warehouses) => setDraft({ ...draft, warehouses })} />
      ) : (
        <NearestPharmacyPicker
          clientId={clientId}
          value={draft.nearest}
          onChange={(nearest) => setDraft({ ...draft, nearest })}
        />
      )}
    </Sheet>
  );
}
