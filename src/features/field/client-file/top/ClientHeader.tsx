import { skipToken } from '@tanstack/react-query';
import { useState } from 'react';
import { View } from 'react-native';

import { useQueryRead } from '@/core/feature/useQueryRead';
import { isolateText } from '@/core/format/bidi';
import { useLanguage, useT } from '@/core/lang/useT';
import { queryClient } from '@/core/storage/queryCache';

import { type FieldArea, setClientArea } from '../../clientbook/areas';
import { clientAreaKey, clientKey } from '../../clientbook/clientKeys';
import type { CrmClient } from '../../clientbook/crmClient';
import { clientAreaText } from '../../clientbook/placeNames';
import { Err } from '../../kit/captions';
import { ClassBadge } from '../../kit/ClassBadge';
import { ClientPin } from '../../kit/ClientPin';
import { look } from '../../kit/look';
import { Tag } from '../../kit/Tag';
import { TextLink } from '../../kit/TextLink';
import { TypeIcon } from '../../kit/TypeIcon';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { AreaPickerSheet } from '../AreaPickerSheet';

type Placed = Pick<CrmClient, 'area_id' | 'area_ar' | 'area_en'>;

/** The area that was just picked, until the server has sent a newer card. */
function usePlace(client: CrmClient): Placed {
  const picked = useQueryRead<Placed>({ queryKey: clientAreaKey(client.id), queryFn: skipToken });
  const cardAt = client.offline ? 0 : (queryClient.getQueryState(clientKey(client.id))?.dataUpdatedAt ?? 0);
  return picked.data && picked.dataUpdatedAt >= cardAt ? picked.data : client;
}

export function ClientHeader({ client }: { client: CrmClient }) {
  const t = useT();
  const lang = useLanguage();
  const write = useFieldWrite('areas.setFailed');
  const [isPicking, setPicking] = useState(false);
  const place = usePlace(client);
  const area = clientAreaText(place, lang) ?? client.area_name;

  function pick(picked: FieldArea): void {
    setPicking(false);
    void write.send(setClientArea({ clientId: client.id, area: picked }));
  }
  return (
    <View>
      <View style={look.wrap}>
        <TypeIcon type={client.client_type} size={18} />
        {client.client_tag ? <ClassBadge cls={client.client_tag} /> : null}
        <ClientPin verified={client.location_verified} size={18} />
        <TextLink
          icon="map-outline"
          label={area ? t('areas.named', { name: isolateText(area) }) : t('areas.pick')}
          onPress={() => setPicking(true)}
        />
        {client.list_status === 'waiting' && <Tag tone="amber" label={t('myDay.clients.waiting')} />}
        {client.list_status === 'not_mine' && <Tag tone="gray" label={t('myDay.clients.notMine')} />}
      </View>
      <Err text={write.notice} />
      <AreaPickerSheet
        visible={isPicking}
        clientId={client.id}
        province={client.province_code}
        value={place.area_id}
        onPick={pick}
        onClose={() => setPicking(false)}
      />
    </View>
  );
}
