import { View } from 'react-native';

import { lookUp } from '@/core/feature/lookUp';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { Translate } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';

import { type ClientFile, pinConfirmed } from '../../clientbook/clientFile';
import { Hint } from '../../kit/captions';
import { formatDay, formatRelative } from '../../kit/clientWords';
import { Eyebrow } from '../../kit/Eyebrow';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { look } from '../../kit/look';
import { Tag } from '../../kit/Tag';

const QUALITIES = {
  verified: { key: 'clients.detail.dataVerified', tone: 'green' },
  awaiting_visit: { key: 'clients.detail.dataAwaiting', tone: 'amber' },
  needs_review: { key: 'clients.detail.dataReview', tone: 'amber' },
  dormant: { key: 'clients.detail.dataDormant', tone: 'gray' },
} as const;
const GROUPS = {
  main: { key: 'clients.detail.statusMain', tone: 'green' },
  older: { key: 'clients.detail.statusOlder', tone: 'gray' },
  none: { key: 'clients.detail.statusNone', tone: 'amber' },
} as const;
const PINS = {
  confirmed: { key: 'clients.detail.locConfirmed', tone: 'green' },
  open: { key: 'clients.detail.locNotConfirmed', tone: 'amber' },
} as const;

function nextStep(t: Translate, next: NonNullable<ClientFile['next']>): string | null {
  if (next.neverVisited) return t('clients.detail.nextNever');
  if (next.overdue) return t('clients.detail.nextOverdue');
  if (next.pickedAt) return t('clients.detail.nextPicked', { date: formatDay(next.pickedAt) });
  return next.dueAt && t('clients.detail.nextDue', { date: formatDay(next.dueAt) });
}

function lastBy(t: Translate, { mine, by }: NonNullable<ClientFile['lastVisit']>): string | null {
  return mine ? t('clients.detail.byYou') : by && t('clients.detail.lastVisitBy', { name: isolateText(by) });
}

/** `located`: the screen itself knows that the client's place is confirmed. */
export function ClientFileTop({ file, located }: { file: ClientFile; located: boolean }) {
  const t = useT();
  const { status, lastVisit, next, reps } = file;
  const step = next && nextStep(t, next);
  const isLate = next?.overdue || next?.neverVisited;
  return (
    <>
      {status && (
        <FileCard>
          <View style={look.wrap}>
            {[
              GROUPS[status.group ?? 'none'],
              lookUp(QUALITIES, status.quality),
              PINS[located || pinConfirmed(status.pin) ? 'confirmed' : 'open'],
            ].map((chip) => chip && <Tag key={chip.key} tone={chip.tone} label={t(chip.key)} />)}
          </View>
          <Hint text={t('clients.detail.visitsStat', { n90: status.visits90d, total: status.visitsTotal })} />
        </FileCard>
      )}
      <FileCard>
        <Eyebrow>{t('clients.detail.lastVisit')}</Eyebrow>
        <View>
          <Text variant="heading" weight="bold" style={look.ink}>
            {lastVisit ? formatRelative(lastVisit.at, t) : t('clients.detail.neverVisited')}
          </Text>
          <Hint text={lastVisit && joined(formatDay(lastVisit.at), lastBy(t, lastVisit))} />
        </View>
        {step ? (
          <>
            <Eyebrow>{t('clients.detail.whatsNext')}</Eyebrow>
            <IconRow
              icon={isLate ? 'alert-circle' : 'calendar-outline'}
              tone={isLate ? 'amber' : 'gray'}
              title={step}
              sub={next?.perMonth ? t('clients.detail.perMonth_n1', { n1: next.perMonth }) : null}
            />
          </>
        ) : null}
      </FileCard>
      {reps.length > 0 && (
        <FileCard>
          <Eyebrow>{t('clients.detail.repsTitle')}</Eyebrow>
          {reps.map(({ name, team, me }) => (
            <IconRow
              key={`${name}/${team}`}
              icon="person-outline"
              tone="gray"
              title={joined(name && isolateText(name), team && isolateText(team)) ?? ''}
              says={me ? t('clients.detail.youTag') : null}
              end={me && <Tag tone="blue" label={t('clients.detail.youTag')} />}
            />
          ))}
        </FileCard>
      )}
    </>
  );
}
