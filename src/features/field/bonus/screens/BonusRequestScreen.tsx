import { type ReactNode, useState } from 'react';
import { View } from 'react-native';

import { ask } from '@/core/feature/ask';
import { isolate, isolateText, toLatinDigits } from '@/core/format/bidi';
import { formatLocalDate } from '@/core/format/dates';
import { joined } from '@/core/format/joined';
import { useLanguage, useT } from '@/core/lang/useT';
import { formatInt } from '@/ui/looks/glass/figures';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { SkeletonCard } from '@/ui/status/SkeletonCard';
import { SkeletonRows } from '@/ui/status/SkeletonRows';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { Err, Hint } from '../../kit/captions';
import { clientDisplayName } from '../../kit/clientWords';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { Eyebrow } from '../../kit/Eyebrow';
import { FileCard } from '../../kit/FileCard';
import { SOFT_INK } from '../../kit/ink';
import { look } from '../../kit/look';
import { Notice } from '../../kit/Notice';
import { Tag } from '../../kit/Tag';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { useBonusRequest } from '../data/bonusReads';
import type { BonusRequest } from '../data/bonusRecords';
import { approveRequest, type ProofMode } from '../data/bonusWrites';
import { useBonusSteps } from '../data/useBonusSteps';
import { bonusFailure, statusTag, stepRefusal, typeLabel } from '../model/bonusWords';
import { LabelLine } from '../parts/LabelLine';
import { ProofPhotoSheet } from '../parts/ProofPhotoSheet';
import { RejectSheet } from '../parts/RejectSheet';
import { StoredPhotos } from '../parts/StoredPhotos';

/** One request, and whatever its next step is. */
export function BonusRequestScreen({ id }: { id: string }) {
  const t = useT();
  const { data: request, error, refetch } = useBonusRequest(id);
  const [proof, setProof] = useState<ProofMode | null>(null);
  if (request && proof) return <ProofPhotoSheet mode={proof} request={request} onClose={() => setProof(null)} />;
  return (
    <CrmPage
      title={request ? isolateText(request.client_name ?? '—') : t('bonusApp.request')}
      sub={request?.client_phone && isolate(request.client_phone)}
      footer={request && <Actions request={request} onProof={setProof} />}
    >
      <CrmScroll refresh>
        {error && <Notice warn={Boolean(request)} text={bonusFailure(t, error)} onRetry={() => void refetch()} />}
        {request && <Loaded request={request} />}
        {!request && !error && (
          <FileCard>
            <SkeletonCard />
            <SkeletonRows />
          </FileCard>
        )}
      </CrmScroll>
    </CrmPage>
  );
}

function Loaded({ request }: { request: BonusRequest }) {
  const t = useT();
  const lang = useLanguage();
  const { brand, items, notes, rejection_reason: reason } = request;
  const nameOf = (names: Parameters<typeof clientDisplayName>[0]) => clientDisplayName(names, lang);
  return (
    <>
      <FileCard>
        <View style={look.line}>
          <View style={look.grow}>
            <Eyebrow>{joined(typeLabel(t, request.type), brand && nameOf(brand))}</Eyebrow>
          </View>
          <Tag {...statusTag(t, request.status)} />
        </View>
        {(reason || notes) && (
          <View style={{ alignItems: 'flex-start', gap: 4 }}>
            <Err text={reason && isolateText(reason)} />
            <Hint text={notes && isolateText(notes)} />
          </View>
        )}
      </FileCard>
      <Section title={t('bonusApp.stepItems')}>
        <Hint text={items.length === 0 && t('bonusApp.noItemsAsked')} />
        {items.map(({ item_id: itemId, item, ...qty }) => (
          <View key={itemId}>
            <LabelLine label={isolateText(nameOf(item) || itemId)} value={formatInt(qty.requested_qty)} />
            <Hint
              text={joined(
                qty.approved_qty !== null && t('bonusApp.qtyApproved', { n: formatInt(qty.approved_qty) }),
                qty.received_qty !== null && t('bonusApp.qtyReceived', { n: formatInt(qty.received_qty) }),
              )}
            />
          </View>
        ))}
      </Section>
      <Section title={t('bonusApp.steps')}>
        <TimelineRow icon="paper-plane" label={t('bonusApp.filed')} iso={request.created_at} />
        <TimelineRow icon="checkmark-circle" label={t('bonusApp.approved')} iso={request.approved_at} />
        <TimelineRow icon="cube-outline" label={t('bonus.delivered')} iso={request.delivered_at} />
        <TimelineRow icon="gift" label={t('bonusApp.received')} iso={request.received_at} />
      </Section>
      <StoredPhotos title={t('bonusApp.photosRequest')} paths={request.request_photos} />
      <StoredPhotos title={t('bonusApp.photosDelivery')} paths={request.delivery_photos} />
      <StoredPhotos title={t('bonusApp.photosReceipt')} paths={request.receive_photos} />
    </>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <FileCard>
    <Eyebrow>{title}</Eyebrow>
    {children}
  </FileCard>
);

const MOMENT = { year: 'numeric', month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const;

/** A step that was taken; nothing without an instant. */
function TimelineRow({ icon, label, iso }: { icon: GlassIconName; label: string; iso: string | null }) {
  const lang = useLanguage();
  if (iso === null) return null;
  const when = toLatinDigits(formatLocalDate(new Date(iso), lang === 'en' ? 'en-GB' : lang, MOMENT));
  return (
    <View accessible accessibilityLabel={joinA11y(label, when)} style={look.line}>
      <GlassIcon name={icon} size={16} color={SOFT_INK} />
      <View style={look.grow}>
        <Text variant="meta" style={look.ink}>
          {label}
        </Text>
      </View>
      <Text variant="caption" style={[look.soft, { fontVariant: ['tabular-nums'] }]}>
        {when}
      </Text>
    </View>
  );
}

function Actions({ request, onProof }: { request: BonusRequest; onProof: (mode: ProofMode) => void }) {
  const t = useT();
  const write = useFieldWrite('bonusApp.saveFailed', stepRefusal(t));
  const { mayDecide, proof } = useBonusSteps(request);
  const [isRejecting, setRejecting] = useState(false);

  async function handleApprove(): Promise<void> {
    const approvedItems = request.items.map(({ item_id, requested_qty }) => ({ item_id, approved_qty: requested_qty }));
    const answer = await ask({
      title: t('bonusApp.approveTitle'),
      body: t('bonusApp.approveBody'),
      buttons: [
        { key: 'cancel', label: t('common.cancel'), style: 'cancel' },
        { key: 'approve', label: t('bonus.approve') },
      ],
    });
    if (answer === 'approve') await write.send(approveRequest(request.id, approvedItems));
  }
  return (
    <>
      {/* a lost answer leaves no doubt once the approval can be seen */}
      <Err text={request.status !== 'approved' && write.notice} />
      {mayDecide && (
        <>
          <GlassCta
            icon="checkmark"
            label={t('bonus.approve')}
            disabled={write.busy}
            onPress={() => void handleApprove()}
          />
          <GlassCta dark label={t('bonusApp.reject')} disabled={write.busy} onPress={() => setRejecting(true)} />
        </>
      )}
      {proof && <GlassCta icon="camera" label={t(`bonusApp.${proof}`)} onPress={() => onProof(proof)} />}
      <RejectSheet requestId={request.id} visible={isRejecting} onClose={() => setRejecting(false)} />
    </>
  );
}
