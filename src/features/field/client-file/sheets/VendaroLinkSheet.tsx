import { useState } from 'react';

import { isRecord, type JsonRecord, numberOf, textOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';

import { itemsOf } from '../../base/itemsOf';
import { askForAccount, linkAccount, useVendaroSearch } from '../../clientbook/vendaro';
import { Err, Hint } from '../../kit/captions';
import { IconRow } from '../../kit/IconRow';
import { TONES } from '../../kit/ink';
import { SearchList } from '../../kit/SearchList';
import { Sheet } from '../../kit/Sheet';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { formatMillions } from '../model/profileWords';

interface Props {
  ctx: ViewContext;
  clientId: string;
}

function accountOf(ctx: ViewContext, { pharmacy_key: key, name, province, value_12m, linked_to: holder }: JsonRecord) {
  if (typeof key !== 'string') return null;
  const [isOn, value] = [isRecord(holder) && holder['this'] === true, numberOf(value_12m)];
  const elsewhere = isRecord(holder) && !isOn ? isolateText(textOf(holder['name']) ?? '') : null;
  const sub = joined(
    textOf(province),
    value ? formatMillions(ctx, value) : null,
    elsewhere && ctx.t('clientProfile.vendaroLink.linkedTo', { name: elsewhere }),
  );
  return { key, title: isolateText(textOf(name) ?? ''), sub, isOn };
}

/** Ties a pharmacy to its accounts in the ordering channel. */
export const VendaroLinkSheet = ({ visible, onClose, ...body }: Props & { visible: boolean; onClose: () => void }) => (
  <Sheet visible={visible} onClose={onClose} title={body.ctx.t('clientProfile.vendaroLink.title')}>
    <Accounts {...body} />
  </Sheet>
);

function Accounts({ ctx, clientId }: Props) {
  const { t } = ctx;
  const [text, setText] = useState('');
  const query = useVendaroSearch(clientId, useDebouncedValue(text), true);
  const canLink = query.data?.['can_link'] === true;
  return (
    <>
      <Hint text={query.data && !canLink && t('clientProfile.vendaroLink.askHint')} />
      <SearchList
        label={t('clientProfile.editSheet.nearestSearch')}
        text={text}
        onText={setText}
        query={query}
        failed={t('clientProfile.editSheet.nearestOffline')}
        none={t('clientProfile.editSheet.nearestNone')}
        rows={itemsOf(query.data, (item) => accountOf(ctx, item)).map(({ key, ...account }) => (
          <Account key={key} ctx={ctx} clientId={clientId} account={{ key, ...account }} canLink={canLink} />
        ))}
      />
    </>
  );
}

interface AccountProps extends Props {
  account: NonNullable<ReturnType<typeof accountOf>>;
  /** Otherwise a tap asks a manager. */
  canLink: boolean;
}

/** Each account is a form of its own: another one is no correction of it. */
function Account({ ctx: { t }, clientId, account: { key, title, sub, isOn }, canLink }: AccountProps) {
  const write = useFieldWrite('clientProfile.links.failed');
  const [isAsked, setAsked] = useState(false);
  /** What got no answer. The tick may show it by now: the next press sends it again, and does not take it back. */
  const [doubt, setDoubt] = useState<boolean | null>(null);
  async function toggle(): Promise<void> {
    const link = { pharmacy_key: key, on: doubt ?? !isOn };
    const end = await write.send(canLink ? linkAccount(clientId, link) : askForAccount(clientId, link));
    if (end && end.kind !== 'offline') setDoubt(end.kind === 'unsure' ? link.on : null);
    if (end?.kind === 'done' && !canLink) setAsked(true);
  }
  return (
    <>
      <IconRow
        role="checkbox"
        selected={isOn}
        disabled={write.busy || isAsked}
        icon="storefront-outline"
        tone={isAsked ? 'amber' : 'gray'}
        lines={2}
        title={title}
        sub={isAsked ? t('myDay.clients.waiting') : sub}
        end={
          <GlassIcon
            name={isOn ? 'checkmark-circle' : 'add-circle-outline'}
            size={22}
            color={TONES[isOn ? 'green' : 'gray'].fg}
          />
        }
        onPress={() => void toggle()}
      />
      <Err text={write.notice} />
    </>
  );
}
