import { Fragment } from 'react';

import { formatTime } from '@/core/format/dates';
import { useLanguage } from '@/core/lang/useT';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { listVaultItems } from '@/core/storage/vaultItems';
import { discard, enqueueMutation } from '@/core/sync/outbox/mutationQueue';
import { listOutbox, type OutboxRow } from '@/core/sync/outbox/outbox';
import type { OutboxStatus } from '@/core/sync/policy';
import { writePrefs } from '@/core/sync/preferences/preferences';
import { prefsPorts } from '@/core/sync/preferences/prefsPorts';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Note } from '@/ui/status/Note';
import { Pill } from '@/ui/status/Pill';
import type { PillTone, TileTone } from '@/ui/theme/tones';

import { useSay } from '../kit/useSay';
import { SwitchRows } from './SwitchRows';
import { useEverySecond } from './useEverySecond';

const LOOK: Readonly<Record<OutboxStatus, { readonly tone: PillTone & TileTone; readonly ar: string }>> = {
  pending: { tone: 'amber', ar: 'بالانتظار' },
  inflight: { tone: 'blue', ar: 'دتنرسل' },
  done: { tone: 'green', ar: 'وصلت' },
  failed: { tone: 'red', ar: 'انرفضت' },
  conflict: { tone: 'red', ar: 'متعارضة' },
  parked: { tone: 'stone', ar: 'مركونة' },
  expired: { tone: 'stone', ar: 'انتهى وقتها' },
  superseded: { tone: 'stone', ar: 'انستبدلت' },
};
const MOST = 8;

/** The changes on their way to the servers. A tap takes one back that has not left yet. */
export function OutboxCard() {
  useEverySecond();
  const say = useSay();
  const language = useLanguage();
  const rows = listOutbox().toReversed().slice(0, MOST);
  const metaOf = ({ created_at: at, attempt_count: attempts, last_error: error }: OutboxRow) =>
    [formatTime(at, language), attempts > 0 && `${attempts}×`, error].filter(Boolean).join(' · ');
  return (
    <>
      <SectionTitle title={say('الصادر', 'Outbox')} />
      {rows.length === 0 ? (
        <Note text={say('ماكو شي بالانتظار.', 'Nothing is waiting.')} />
      ) : (
        <Card>
          {rows.map((row, at) => {
            const { tone, ar } = LOOK[row.status];
            return (
              <Fragment key={row.id}>
                {at > 0 && <Divider />}
                <Row
                  tile={tone}
                  icon="send"
                  title={row.entity}
                  meta={metaOf(row)}
                  end={<Pill pill={{ tone, label: say(ar, row.status) }} />}
                  target={row.id}
                  onOpen={discard}
                />
              </Fragment>
            );
          })}
        </Card>
      )}
      <Samples />
    </>
  );
}

function readInbox(): void {
  const unread = listVaultItems('inbox', getOfflineOwner()).map(({ id }) => id);
  enqueueMutation({ type: 'inbox.mark_read', payload: { ids: unread.slice(0, 3) } });
}

function Samples() {
  const say = useSay();
  const switches = {
    read: {
      icon: 'inbox',
      tone: 'trust',
      title: say('اقرأ ثلاث إشعارات', 'Read three notifications'),
      meta: 'inbox.mark_read',
      run: readInbox,
    },
    prefs: {
      icon: 'sliders',
      tone: 'trust',
      title: say('طفّي إشعارات الأخبار', 'Switch off news notifications'),
      meta: 'prefs.update',
      run: () => void writePrefs({ categories: { news: false } }, prefsPorts),
    },
    wrong: {
      icon: 'alert',
      tone: 'amber',
      title: say('طلب ناقص، السيرفر يرفضه', 'A request that the server refuses'),
      meta: 'hr_request.create',
      run: () => void enqueueMutation({ type: 'hr_request.create', payload: { kind: 'other' } }),
    },
    unknown: {
      icon: 'box',
      tone: 'stone',
      title: say('نوع ما يعرفه السيرفر بعد', 'A kind that the server does not know yet'),
      meta: 'sample.unknown',
      run: () => void enqueueMutation({ type: 'sample.unknown', payload: {} }),
    },
  } as const;
  return <SwitchRows title={say('غيّر شي', 'Change something')} switches={switches} />;
}
