import { useState } from 'react';

import { isolateText } from '@/core/format/bidi';
import { searchIncludes } from '@/core/format/search';
import { useLanguage, useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { isQueued } from '../base/sendOrQueue';
import { existingArea, type FieldArea, requestArea, useAreas } from '../clientbook/areas';
import { ownClients } from '../clientbook/fieldPack';
import { areaName, provinceLabel, provincesOf, repProvince } from '../clientbook/placeNames';
import { Err, Hint } from '../kit/captions';
import { ChoiceChips } from '../kit/ChoiceChips';
import { LabelledInput } from '../kit/LabelledInput';
import { Notice, Waiting } from '../kit/Notice';
import { TextLink } from '../kit/TextLink';
import { useFieldWrite } from '../kit/useFieldWrite';

const MOST_SHOWN = 40;

export const isAreaName = (name: string): boolean => name.trim().length >= 2 && name.trim().length <= 60;

interface Props {
  /** The client that gets an area which is asked for here. */
  clientId?: string | null;
  /** Without one, the employee's own. */
  province?: string | null;
  value?: number | null;
  /** A missing area can be asked for. */
  canAsk?: boolean;
  onPick: (area: FieldArea) => void;
}

export function AreaPicker({ clientId = null, province: given, value, canAsk = true, onPick }: Props) {
  const t = useT();
  const lang = useLanguage();
  const write = useFieldWrite('areas.askFailed');
  const { data, isPending, refetch } = useAreas();
  const [picked, setPicked] = useState<string | null>(null);
  const [showsProvinces, setShowsProvinces] = useState(false);
  const [text, setText] = useState('');
  const [sent, setSent] = useState<'sent' | 'queued' | null>(null);
  if (isPending) return <Waiting />;
  if (!data) return <Notice text={t('areas.failed')} onRetry={() => void refetch()} />;
  if (sent) return <Notice text={t(`areas.${sent}`, { name: isolateText(text.trim()) })} />;

  const province = picked ?? given ?? repProvince(data.home_province, [...ownClients().values()]);
  const found = data.areas.filter(
    (area) => area.province === province && (!text.trim() || searchIncludes(`${area.ar} ${area.en}`, text)),
  );
  function pickProvince(code: string): void {
    setPicked(code);
    setShowsProvinces(false);
  }
  function pickArea(id: number): void {
    const area = found.find((each) => each.id === id);
    if (area) onPick(area);
  }
  async function send(inProvince: string): Promise<void> {
    const end = await write.send(requestArea({ province: inProvince, name: text, clientId }));
    if (end?.kind !== 'done') return;
    const known = existingArea(end.answer);
    if (known) onPick(known);
    else setSent(isQueued(end) ? 'queued' : 'sent');
  }
  return (
    <>
      {province ? (
        <TextLink
          label={t('areas.inProvince', { name: provinceLabel(province, lang) })}
          open={showsProvinces}
          onPress={() => setShowsProvinces(!showsProvinces)}
        />
      ) : null}
      {(showsProvinces || !province) && (
        <ChoiceChips
          label={t('areas.province')}
          choices={(data.provinces ?? provincesOf(data.areas)).map((code) => [code, provinceLabel(code, lang)])}
          value={province}
          onPick={pickProvince}
        />
      )}
      <LabelledInput inside label={t('areas.search')} value={text} onChangeText={setText} maxLength={60} />
      {found.length > 0 && (
        <ChoiceChips
          label={t('areas.title')}
          choices={found.slice(0, MOST_SHOWN).map((area) => [area.id, areaName(area, lang)])}
          value={value}
          onPick={pickArea}
        />
      )}
      <Hint text={found.length > MOST_SHOWN && t('myDay.filter.typeForMore')} />
      <Hint text={canAsk ? t('areas.askHint') : found.length === 0 && t('areas.none')} />
      <Err text={write.notice} />
      {canAsk && province && isAreaName(text) ? (
        <GlassCta
          dark
          icon="paper-plane"
          label={t('areas.ask')}
          disabled={write.busy}
          onPress={() => void send(province)}
        />
      ) : null}
    </>
  );
}
