import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { isolateText } from '@/core/format/bidi';
import { formatLocalDate } from '@/core/format/dates';
import { joined } from '@/core/format/joined';
import { dateTime } from '@/core/format/when';
import { useLanguage, useT } from '@/core/lang/useT';
import { pathOf } from '@/core/net/paths';
import { PressRow } from '@/ui/list/PressRow';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import type { CrmClient, RecentVisit } from '../../clientbook/crmClient';
import { Label } from '../../kit/captions';
import { Eyebrow } from '../../kit/Eyebrow';
import { FileCard } from '../../kit/FileCard';
import { look } from '../../kit/look';
import { Notice } from '../../kit/Notice';
import { Onward } from '../../kit/Onward';
import { durationLabel } from '../model/profileWords';
import { ClientFileTop } from './ClientFileTop';
import { ClientHistory } from './ClientHistory';

const RECENT = 3;

export function ClientVisitsTab({ client }: { client: CrmClient }) {
  const ctx = useCtx(useNow());
  const { answered, location_verified } = client;
  const { t } = ctx;
  const { file, recent_visits: visits } = client.file ? client : (answered ?? client);
  if (!file) return <Notice text={t('clients.detail.noFile')} />;
  const savedAt = client.file ? null : dateTime(ctx, answered?.at);
  return (
    <>
      {savedAt && <Notice warn text={t('clientProfile.savedAt', { when: savedAt })} />}
      <ClientFileTop file={file} located={location_verified} />
      {visits.length > 0 && (
        <FileCard>
          <Eyebrow>{t('doctor.pastVisits')}</Eyebrow>
          {visits.slice(0, RECENT).map((visit, at) => (
            <PastVisitRow key={visit.id} visit={visit} first={at === 0} />
          ))}
        </FileCard>
      )}
      <ClientHistory file={file} />
    </>
  );
}

function PastVisitRow({ visit, first }: { visit: RecentVisit; first: boolean }) {
  const t = useT();
  const nav = useNav();
  const lang = useLanguage();
  const day = formatLocalDate(new Date(visit.started_at), lang, { month: 'short', day: 'numeric' });
  const title = joined(day, durationLabel(visit.started_at, visit.ended_at, t)) ?? '';
  const note = visit.notes ? `“${isolateText(visit.notes)}”` : t('doctor.noNote');
  const stars = visit.doctor_reaction ?? 0;
  return (
    <PressRow
      accessibilityLabel={joinA11y(title, note, stars > 0 ? t('doctor.stars', { n: stars }) : null)}
      onPress={() => nav.open(pathOf('/visits', visit.id))}
      style={!first && [look.divided, { paddingTop: 8 }]}
    >
      <View style={look.grow}>
        <Label text={title} />
        <Text variant="caption" numberOfLines={1} style={look.soft}>
          {note}
        </Text>
      </View>
      <View style={{ flexDirection: 'row' }}>
        {[1, 2, 3, 4, 5].map((n) => (
          <GlassIcon
            key={n}
            name={n <= stars ? 'star' : 'star-outline'}
            size={13}
            color={n <= stars ? GX.amber : GX.label3}
          />
        ))}
      </View>
      <Onward />
    </PressRow>
  );
}
