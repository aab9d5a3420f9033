import { type PropsWithChildren, useState } from 'react';
import { View } from 'react-native';

import { type JsonRecord, recordOf } from '@/core/feature/parse';
import { useNav } from '@/core/feature/useNav';
import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import type { CrmClient } from '../../clientbook/crmClient';
import { Err, Hint } from '../../kit/captions';
import { ChoiceChips } from '../../kit/ChoiceChips';
import { showCrmToast } from '../../kit/CrmToast';
import { LabelledInput } from '../../kit/LabelledInput';
import { look } from '../../kit/look';
import { Sheet } from '../../kit/Sheet';
import { TextLink } from '../../kit/TextLink';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { clientPath } from '../../links';
import { AreaPicker } from '../AreaPicker';
import { CoordsField, placeIn } from '../CoordsField';
import { ownerFix, ownerMerge } from '../data/ownerTools';
import { NameSearchPanel } from '../NameSearchPanel';

const KINDS = ['doctor', 'pharmacy', 'beauty_center', 'store', 'other'] as const;

interface Props {
  client: CrmClient;
  onClose: () => void;
}

export function OwnerFixSheet({ visible, ...tools }: Props & { visible: boolean }) {
  const t = useT();
  return (
    <Sheet visible={visible} onClose={tools.onClose} title={t('ownerFix.title')} sub={t('ownerFix.hint')}>
      <Tools {...tools} />
    </Sheet>
  );
}

function Tools({ client, onClose }: Props) {
  const t = useT();
  const nav = useNav();
  const write = useFieldWrite('ownerFix.failed');
  const [open, setOpen] = useState<string | null>(null);
  const [message, setMessage] = useState<string | null>(null);
  const [name, setName] = useState(client.name);
  const [arabic, setArabic] = useState(client.arabic_name ?? '');
  const [coords, setCoords] = useState('');
  const [other, setOther] = useState<string | null>(null);
  const location = placeIn(coords);

  function finish(text: string): void {
    setMessage(text);
    setOpen(null);
  }
  async function fix(wanted: JsonRecord): Promise<void> {
    setMessage(null);
    if ((await write.send(ownerFix(client.id, wanted)))?.kind === 'done') finish(t('ownerFix.saved'));
  }
  async function merge(): Promise<void> {
    setMessage(null);
    const end = other && (await write.send(ownerMerge(client.id, other)));
    // the one before was with another client, and this one is still there
    if (end && end.kind === 'earlier' && !end.isSame) return write.refuse(t('ownerFix.failed'));
    if (!end || (end.kind !== 'done' && end.kind !== 'earlier')) return;
    const { keep, visits_moved: moved } = recordOf(end.answer);
    if (typeof keep !== 'string' || keep === client.id)
      return finish(typeof moved === 'number' ? t('ownerFix.merged', { n: moved }) : t('ownerFix.saved'));
    showCrmToast(t('ownerFix.mergedOther'));
    onClose();
    nav.replace(clientPath(keep));
  }
  const section = (key: 'kind' | 'names' | 'area' | 'location' | 'merge') => ({
    title: t(`ownerFix.${key}`),
    open: open === key,
    onPress() {
      setOpen(open === key ? null : key);
      setOther(null);
    },
  });
  return (
    <>
      <Hint tone="green" text={message} />
      <Err text={write.notice} />
      <Section {...section('kind')}>
        <ChoiceChips
          label={t('ownerFix.kind')}
          choices={KINDS.map((kind) => [kind, t(`addClient.kind.${kind}`)])}
          value={client.file?.kind}
          onPick={(kind) => void fix({ kind })}
        />
      </Section>
      <Section {...section('names')}>
        <LabelledInput
          label={t('clientChange.field.arabic_name')}
          value={arabic}
          onChangeText={setArabic}
          maxLength={200}
        />
        <LabelledInput label={t('clientChange.field.name')} value={name} onChangeText={setName} maxLength={200} />
        <GlassCta
          label={t('clientProfile.editSheet.save')}
          disabled={write.busy || !name.trim()}
          onPress={() => void fix({ name: name.trim(), arabic_name: arabic.trim() || null })}
        />
      </Section>
      <Section {...section('area')}>
        <AreaPicker
          canAsk={false}
          province={client.province_code}
          value={client.area_id}
          onPick={({ id }) => void fix({ area_id: id })}
        />
      </Section>
      <Section {...section('location')}>
        <CoordsField text={coords} onText={setCoords} />
        <GlassCta
          label={t('clientProfile.editSheet.save')}
          disabled={write.busy || !location}
          onPress={() => void fix({ location })}
        />
      </Section>
      <Section {...section('merge')}>
        <Hint text={t('ownerFix.mergeHint')} />
        <NameSearchPanel exclude={client.id} value={other} onPick={setOther} />
        <GlassCta
          icon="git-compare-outline"
          label={t('ownerFix.mergeNow')}
          disabled={write.busy || !other}
          onPress={() => void merge()}
        />
      </Section>
    </>
  );
}

const Section = ({
  title,
  open,
  onPress,
  children,
}: PropsWithChildren<{ title: string; open: boolean; onPress: () => void }>) => (
  <View style={[look.plate, look.row]}>
    <TextLink label={title} open={open} onPress={onPress} />
    {open && children}
  </View>
);
