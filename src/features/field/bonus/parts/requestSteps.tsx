import { isolate, isolateText } from '@/core/format/bidi';
import { sumOf } from '@/core/format/sumOf';
import { useT } from '@/core/lang/useT';
import type { UserBrand } from '@/core/session/cardUser';
import { formatInt } from '@/ui/looks/glass/figures';

import { Label } from '../../kit/captions';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { LabelledInput } from '../../kit/LabelledInput';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import { useBonusItems } from '../data/bonusReads';
import { BONUS_TYPES, typeLabel } from '../model/bonusWords';
import { type BonusRequestDraft, itemsIn, withBrand } from '../model/requestDraft';
import { BrandChips } from './BrandChips';
import { ItemPickerRow } from './ItemPickerRow';
import { ReviewRow } from './LabelLine';
import { ProofPhotos, type Proofs } from './ProofPhotos';

interface Props {
  draft: BonusRequestDraft;
  setDraft: (draft: BonusRequestDraft) => void;
}

export function BrandTypeStep({ draft, setDraft, brands }: Props & { brands: readonly UserBrand[] }) {
  const t = useT();
  return (
    <>
      <Label text={t('bonusApp.brand')} />
      <BrandChips brands={brands} value={draft.brand_id} onPick={(id) => setDraft(withBrand(draft, id))} />
      <Label text={t('bonusApp.type')} />
      <FileCard>
        {BONUS_TYPES.map(({ value, key, icon }) => (
          <IconRow
            key={value}
            role="radio"
            icon={icon}
            tone={draft.type === value ? 'red' : 'gray'}
            title={t(key)}
            selected={draft.type === value}
            onPress={() => setDraft({ ...draft, type: value })}
          />
        ))}
      </FileCard>
    </>
  );
}

export function ClientStep({ draft, setDraft }: Props) {
  const t = useT();
  return (
    <>
      <LabelledInput
        label={t('bonusApp.clientName')}
        value={draft.clientName}
        maxLength={200}
        onChangeText={(clientName) => setDraft({ ...draft, clientName })}
      />
      <LabelledInput
        label={t('bonusApp.clientPhone')}
        value={draft.clientPhone}
        keyboardType="phone-pad"
        maxLength={30}
        onChangeText={(clientPhone) => setDraft({ ...draft, clientPhone })}
      />
      <LabelledInput
        multiline
        label={t('bonusApp.notes')}
        value={draft.notes}
        maxLength={1000}
        onChangeText={(notes) => setDraft({ ...draft, notes })}
      />
    </>
  );
}

export function ItemsStep({ draft, setDraft }: Props) {
  const t = useT();
  const read = useBonusItems(draft.brand_id);
  const items = read.data ?? [];
  const setQty = (id: string, qty: number) =>
    setDraft({ ...draft, quantities: { ...draft.quantities, [id]: Math.max(0, qty) } });
  return (
    <>
      <QueryNotice query={read} />
      {read.data?.length === 0 && <Notice text={t('bonusApp.noItems')} />}
      {items.length > 0 && (
        <FileCard>
          {items.map((item, at) => (
            <ItemPickerRow
              key={item.id}
              item={item}
              qty={draft.quantities[item.id] ?? 0}
              isFirst={at === 0}
              onChange={(qty) => setQty(item.id, qty)}
            />
          ))}
        </FileCard>
      )}
    </>
  );
}

interface ReviewProps extends Pick<Props, 'draft'> {
  brands: readonly UserBrand[];
  /** Null once they are with the request. */
  proofs: Proofs | null;
}

export function ReviewStep({ draft, brands, proofs }: ReviewProps) {
  const t = useT();
  const brand = brands.find(({ id }) => id === draft.brand_id);
  const items = itemsIn(draft);
  const units = formatInt(sumOf(items, ({ requested_qty: qty }) => qty));
  return (
    <>
      <FileCard>
        <ReviewRow label={t('bonusApp.brand')} value={isolateText(brand?.name ?? '—')} />
        <ReviewRow label={t('bonusApp.type')} value={typeLabel(t, draft.type ?? '—')} />
        <ReviewRow label={t('bonusApp.client')} value={isolateText(draft.clientName.trim())} />
        {draft.clientPhone.trim() !== '' && (
          <ReviewRow label={t('bonusApp.phone')} value={isolate(draft.clientPhone.trim())} />
        )}
        <ReviewRow
          label={t('bonusApp.stepItems')}
          value={t('bonusApp.unitsItems', { units, items: formatInt(items.length) })}
        />
      </FileCard>
      {proofs && <ProofPhotos title={t('bonusApp.photosRequest')} proofs={proofs} />}
    </>
  );
}
