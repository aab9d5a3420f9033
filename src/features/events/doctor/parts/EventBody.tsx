/*
 * Draws the body of an event's detail screen, from the head down to the photos. Every panel hangs
 * on a part of the view model, and a part that is null takes its panel with it, so rules about
 * rights and status belong in `detailVM` and not here. Presses go out through the three callbacks
 * with the path or link they concern.
 */
import { View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { LinkButton } from '@/ui/button/LinkButton';
import { photoTiles } from '@/ui/pick/PhotoTile';
import { Note } from '@/ui/status/Note';

import { EventHead } from '../../kit/EventHead';
import { Fact } from '../../kit/Fact';
import { Panel } from '../../kit/Panel';
import { Thumb } from '../../kit/Thumb';
import { Hint, Words } from '../../kit/Words';
import type { DetailVM } from '../model/detailVM';
import { SeatTrack } from './SeatTrack';

interface Props {
  vm: DetailVM;
  /**
   * Receives a path within the app, while `onMap` and `onShare` receive full links.
   */
  onOpen: (path: string) => void;
  onMap: (url: string) => void;
  onShare: (url: string) => void;
}

export function EventBody({ vm, onOpen, onMap, onShare }: Props) {
  const t = useT();
  const { when, venue, attendance, invite } = vm;
  // Pulled into constants so that the null checks in the markup still hold inside the press
  // handlers; TypeScript does not carry the check of a mutable property into a closure.
  const [map, guestList] = [venue?.map, attendance?.guestList];
  // Day and venue share a panel, which appears as soon as either is known. The invitation link is
  // isolated only for display, so that it keeps its reading direction in a right-to-left text;
  // sharing uses the bare link, as the added marks would end up in what is sent. Photos are keyed
  // by file id, which must therefore be unique within an event.
  return (
    <>
      <EventHead {...vm} />
      {(when ?? venue) && (
        <Panel>
          {when && <Fact icon="cal" {...when} />}
          {venue && (
            <Fact icon="pin" title={venue.title} meta={venue.meta}>
              {map && <LinkButton small label={t('events.map')} onPress={() => onMap(map)} />}
            </Fact>
          )}
        </Panel>
      )}
      {vm.closed && <Note tone="warning" {...vm.closed} />}
      {attendance && (
        <Panel>
          <Words title={t('events.attendance')} lines={[attendance.line, attendance.deadline]} />
          <SeatTrack fill={attendance.fill} />
          {guestList && <GhostButton icon="users" label={t('events.guest_list')} onPress={() => onOpen(guestList)} />}
        </Panel>
      )}
      {invite && (
        <Panel>
          <Words
            title={t('events.invite_doctors')}
            lines={[t('events.doctors_rsvp_themselves_through_this_link'), isolateNumber(invite)]}
          />
          <GhostButton icon="share" label={t('events.share_the_rsvp_link')} onPress={() => onShare(invite)} />
        </Panel>
      )}
      <Hint text={vm.note} />
      {vm.photos.length > 0 && (
        <Panel>
          <Words title={t('events.photos')} />
          <View style={photoTiles}>
            {vm.photos.map((fileId, at) => (
              <Thumb key={fileId} fileId={fileId} at={at} size={96} />
            ))}
          </View>
        </Panel>
      )}
    </>
  );
}
