import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';

import { AreaPicker, isAreaName } from '../../client-file/AreaPicker';
import { type AreaRequest, decideAreaRequest, type FieldArea } from '../../clientbook/areas';
import { areaName, provinceLabel } from '../../clientbook/placeNames';
import { LabelledInput } from '../../kit/LabelledInput';
import { TextLink } from '../../kit/TextLink';
import { metaLine } from '../model/changeWords';
import { DecideBar } from './DecideBar';
import { ReviewCard } from './ReviewCard';

/** A missing area: added under the names typed here, or found among those that there are. */
export function AreaRequestCard({
  ctx,
  request,
  focused,
}: {
  ctx: ViewContext;
  request: AreaRequest;
  focused: boolean;
}) {
  const [{ t, lang }, { id, name, province }] = [ctx, request];
  const [ar, setAr] = useState(name ?? '');
  const [en, setEn] = useState('');
  const [isMerging, setMerging] = useState(false);
  const [known, setKnown] = useState<FieldArea | null>(null);
  const isNamed = isAreaName(ar) && (!en.trim() || isAreaName(en));
  const add = isNamed
    ? () => decideAreaRequest(id, { decision: 'approve', ar: ar.trim(), en: en.trim() || null })
    : null;
  const merge = known && (() => decideAreaRequest(id, { decision: 'merge', area_id: known.id }));
  return (
    <ReviewCard
      ctx={ctx}
      kind="area"
      name={name}
      sub={metaLine([province && provinceLabel(province, lang), request.client_name])}
      from={request.requester}
      at={request.created_at}
      focused={focused}
    >
      {!isMerging && (
        <LabelledInput label={t('clientChange.field.arabic_name')} value={ar} onChangeText={setAr} maxLength={60} />
      )}
      {!isMerging && <LabelledInput label={t('addClient.latin')} value={en} onChangeText={setEn} maxLength={60} />}
      <TextLink
        icon="git-compare-outline"
        label={t('clientChange.isKnownArea')}
        open={isMerging}
        onPress={() => setMerging(!isMerging)}
      />
      {isMerging && <AreaPicker canAsk={false} province={province} value={known?.id} onPick={setKnown} />}
      <DecideBar
        label={isMerging && known ? t('clientChange.mergeArea', { name: areaName(known, lang) }) : undefined}
        approve={isMerging ? merge : add}
        reject={() => decideAreaRequest(id, { decision: 'reject' })}
        asksReason={false}
      />
    </ReviewCard>
  );
}
