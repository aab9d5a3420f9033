/*
 * Draws one client as a pressable row with name, class, a line of details, a tag, the distance and
 * a pin. Names, specialities and areas may be in another script than the text around them, so each
 * is isolated. What the row shows is also gathered into one accessibility label. The memo holds
 * only while ctx, client, first and onOpen keep their references.
 */
import { memo } from 'react';
import { View } from 'react-native';

import { isolate, isolateNumber } from '@/core/format/bidi';
import { useDir } from '@/core/format/direction';
import { counted } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import type { NearbyClient } from '../../../clientbook/nearbyClients';
import { clientAreaText } from '../../../clientbook/placeNames';
import { ClassBadge } from '../../../kit/ClassBadge';
import { ClientPin } from '../../../kit/ClientPin';
import { look } from '../../../kit/look';
import { Tag } from '../../../kit/Tag';
import { TypeIcon } from '../../../kit/TypeIcon';
import type { OpenClient } from '../../data/useOpenClient';
import { clientName } from '../../model/clientName';
import { km } from '../../model/km';

interface Props {
  ctx: ViewContext;
  client: NearbyClient;
  first: boolean;
  onOpen: OpenClient;
}

/**
 * Waiting for approval outranks ownership: a client that is both waiting and mine gets the amber
 * tag. One that is mine and not waiting gets none, so the usual case stays plain.
 */
function tagOf({ t }: ViewContext, { waiting_approval: waits, mine }: NearbyClient) {
  if (waits) return { tone: 'amber', label: t('myDay.clients.waiting') } as const;
  return mine ? null : ({ tone: 'gray', label: t('myDay.clients.notMine') } as const);
}

export const ClientRow = memo(function ClientRow({ ctx, client, first, onOpen }: Props) {
  const direction = useDir(); // else the line follows its first word, which may be of the other language
  const name = clientName(client, ctx.lang);
  // The district stands in only where clientAreaText gives null or undefined; an empty text would
  // not fall back to it.
  const area = clientAreaText(client, ctx.lang) ?? client.district;
  const speciality = client.speciality?.trim();
  // The tests before isolate keep a blank speciality or a missing area from being wrapped as if it
  // were text. A speciality of spaces only is trimmed to an empty string and stops there.
  const meta = joined(
    speciality && isolate(speciality),
    area && isolate(area),
    counted(ctx, 'myDay.clients.lastVisit', client.last_visit_days),
  );
  const [distance, tag] = [km(client.distance_m), tagOf(ctx, client)];
  // The pin is only a drawing, and the row's accessibility label replaces what a screen reader
  // would gather from the children, so the pin's meaning has to be put into words here.
  const pin = ctx.t(client.location_verified ? 'clientPin.verified' : 'clientPin.unverified');
  return (
    <PressRow
      accessibilityLabel={joinA11y(name, client.client_tag, meta, tag?.label, distance, pin)}
      onPress={() => onOpen(client)}
      style={[look.row, !first && look.divided]}
    >
      <TypeIcon type={client.client_type} size={18} />
      <View style={look.grow}>
        <View style={look.line}>
          <Text variant="label" weight="semibold" numberOfLines={1} style={look.name}>
            {isolate(name)}
          </Text>
          {client.client_tag ? <ClassBadge cls={client.client_tag} /> : null}
        </View>
        {meta ? (
          <Text variant="caption" numberOfLines={2} style={[look.soft, { writingDirection: direction }]}>
            {meta}
          </Text>
        ) : null}
        {tag && (
          <View style={look.line}>
            <Tag {...tag} />
          </View>
        )}
      </View>
      <View style={look.line}>
        {distance ? (
          <Text variant="caption" style={look.soft}>
            {isolateNumber(distance)}
          </Text>
        ) : null}
        <ClientPin verified={client.location_verified} />
      </View>
    </PressRow>
  );
});
