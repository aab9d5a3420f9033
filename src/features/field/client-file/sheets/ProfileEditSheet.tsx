import { Fragment, useState } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import type { ClientProfile } from '../../clientbook/clientProfile';
import { saveProfile } from '../../clientbook/profileWrites';
import { Err, Label } from '../../kit/captions';
import { ChoiceChips } from '../../kit/ChoiceChips';
import { failedLine } from '../../kit/failureText';
import { look } from '../../kit/look';
import { Sheet } from '../../kit/Sheet';
import { useSave } from '../../kit/useSave';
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
  const [t, save] = [useT(), useSave()];
  const [before] = useState(() => draftOf(profile));
  const [draft, setDraft] = useState(before);
  const { answers } = draft;
  const [keys, edit] = [profileKeysFor(profile.kind, answers), editOf(before, draft)];
  const answer = (key: string, value: string | null) => setDraft({ ...draft, answers: { ...answers, [key]: value } });
  const footer = (
    <View style={look.stack}>
      <Err text={failedLine(t, 'clientProfile.editSheet.failed', save.error)} />
      <GlassCta
        icon={profile.can_edit_direct ? 'checkmark' : 'paper-plane'}
        label={t(profile.can_edit_direct ? 'clientProfile.editSheet.save' : 'clientProfile.editSheet.send')}
        disabled={save.busy || Object.keys(edit).length === 0}
        onPress={() =>
          save.run(
            () => saveProfile(clientId, edit),
            ({ applied }) => onDone(applied),
          )
        }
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
