import { useState } from 'react';

import { isRecord, type JsonRecord, numberOf, textOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';

import { invalidate } from '../../base/invalidate';
import { itemsOf } from '../../base/recordsOf';
import { clientSkusKey } from '../../clientbook/clientKeys';
import { useVendaroAsk, useVendaroLink, useVendaroSearch } from '../../clientbook/vendaro';
import { vendaroOrdersKey } from '../../clientbook/vendaroOrders';
import { Err, Hint } from '../../kit/captions';
import { failedLine } from '../../kit/failureText';
import { IconRow } from '../../kit/IconRow';
import { TONES } from '../../kit/ink';
import { SearchList } from '../../kit/SearchList';
import { Sheet } from '../../kit/Sheet';
import { useSave } from '../../kit/useSave';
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
  const [{ t }, save, link, request] = [ctx, useSave(), useVendaroLink(clientId), useVendaroAsk(clientId)];
  const [text, setText] = useState('');
  const [asked, setAsked] = useState<readonly string[]>([]);
  const query = useVendaroSearch(clientId, useDebouncedValue(text), true);
  const canLink = query.data?.['can_link'] === true;

  function toggle(key: string, on: boolean): void {
    if (canLink)
      save.run(
        () => link.mutateAsync({ key, on }),
        () => invalidate(vendaroOrdersKey(clientId), clientSkusKey(clientId)),
      );
    else
      save.run(
        () => request.mutateAsync({ key, on }),
        () => setAsked([...asked, key]),
      );
  }
  return (
    <>
      <Hint text={query.data && !canLink && t('clientProfile.vendaroLink.askHint')} />
      <Err text={failedLine(t, 'clientProfile.links.failed', save.error)} />
      <SearchList
        label={t('clientProfile.editSheet.nearestSearch')}
        text={text}
        onText={setText}
        query={query}
        failed={t('clientProfile.editSheet.nearestOffline')}
        none={t('clientProfile.editSheet.nearestNone')}
        rows={itemsOf(query.data, (item) => accountOf(ctx, item)).map(({ key, title, sub, isOn }) => (
          <IconRow
            key={key}
            role="checkbox"
            selected={isOn}
            disabled={save.busy || asked.includes(key)}
            icon="storefront-outline"
            tone={asked.includes(key) ? 'amber' : 'gray'}
            lines={2}
            title={title}
            sub={asked.includes(key) ? t('myDay.clients.waiting') : sub}
            end={
              <GlassIcon
                name={isOn ? 'checkmark-circle' : 'add-circle-outline'}
                size={22}
                color={TONES[isOn ? 'green' : 'gray'].fg}
              />
            }
            onPress={() => toggle(key, !isOn)}
          />
        ))}
      />
    </>
  );
}
