/*
 * Draws the step for the language, texts, time, place, reminders and photos of a post. Which
 * blocks appear is settled in `vm`, where an empty part leaves its block out, while the values
 * come from `draft`. Edits go out as partial drafts; adding photos has a callback of its own, as
 * the picking is done outside.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { IconInput } from '@/ui/form/IconInput';
import { SegmentTrack } from '@/ui/form/Segmented';
import { SwitchRow } from '@/ui/form/SwitchRow';
import { TextArea } from '@/ui/form/TextArea';
import { TextLine } from '@/ui/form/TextLine';
import { TimeField } from '@/ui/form/TimeField';
import { AddTile } from '@/ui/pick/FileTile';
import { PhotoTile, photoTiles } from '@/ui/pick/PhotoTile';

import type { ContentVM } from '../model/contentVM';
import { LIMITS, type NewsDraft } from '../model/draft';
import { Quiet } from './Quiet';

interface Props {
  /**
   * `now` is the earliest date that the date field offers.
   */
  ctx: ViewContext;
  vm: ContentVM;
  /**
   * Nothing here clears a field when its block goes away. Another language sends `language` alone,
   * so a title typed for the other side stays in the draft, and `bothSides` leaves it out of the
   * payload.
   */
  draft: NewsDraft;
  /**
   * Comes apart from `vm`, and is seen only while the photo block is drawn.
   */
  photoError: string | null;
  onChange: (change: Partial<NewsDraft>) => void;
  /**
   * `room` is how many more photos fit. The tile that calls this is drawn only while it is above
   * zero, so it is never called with 0.
   */
  onAddPhotos: (room: number) => void;
  /** The picker of further people. */
  children: ReactNode;
}

export function ContentStep({ ctx: { t, now }, vm, draft, photoError, onChange, onAddPhotos, children }: Props) {
  const { when, where, photos } = vm;
  // Ties an input to the draft by one key, so that the value read and the value written belong to
  // the same field. The result is spread into one-line, icon and long text inputs alike, and each
  // adds its own maximum length.
  const input = (
    field: 'place' | 'link' | `${'title' | 'body'}${'Ar' | 'En'}`,
    label: string,
    error: string | null,
  ) => ({
    label,
    value: draft[field],
    invalid: error !== null,
    // Typing in `titleAr` sends `{ titleAr: text }` and nothing else. TypeScript does not check a
    // computed key of a union type against the draft, so the type of `field` has to list only
    // fields that hold text.
    onChange: (text: string) => onChange({ [field]: text }),
  });
  // Tiles are drawn for the draft's attachments alone; photos kept from before are only told of in
  // a line. The uri is the key of a tile, so two photos must not share one. Removing compares the
  // photo object itself: taking B from A, B and C sends A and C.
  return (
    <>
      <View style={styles.group}>
        <SegmentTrack segments={vm.languages} onSelect={(language) => onChange({ language })} />
        <Quiet text={t('news.everyone_sees_their_own_language_if')} />
      </View>
      {vm.titles.map(({ field, label, error }) => (
        <FormField key={field} label={label} error={error}>
          <TextLine {...input(field, label, error)} maxLength={LIMITS.title} />
        </FormField>
      ))}
      {when && (
        <FormField label={when.label} error={when.error}>
          <View style={styles.pair}>
            <DateField
              label={t('news.date')}
              value={draft.date}
              display={when.display}
              minimumDate={now}
              invalid={when.error !== null}
              onChange={(date) => onChange({ date })}
            />
            <View style={styles.time}>
              <TimeField
                label={t('news.time')}
                value={draft.start}
                invalid={when.error !== null}
                onChange={(start) => onChange({ start })}
              />
            </View>
          </View>
        </FormField>
      )}
      {where && (
        <View style={styles.group}>
          <FormField label={t('news.place_or_link')} error={where.placeError}>
            <IconInput
              {...input('place', t('news.place'), where.placeError)}
              placeholder={t('news.place')}
              icon="pin"
              maxLength={LIMITS.place}
            />
          </FormField>
          <FormField error={where.linkError}>
            <IconInput
              {...input('link', t('news.link'), where.linkError)}
              placeholder="https://"
              icon="link"
              url
              maxLength={LIMITS.link}
            />
          </FormField>
        </View>
      )}
      {vm.texts.map(({ field, label, optional, error }) => (
        <FormField key={field} label={label} optional={optional} error={error}>
          <TextArea {...input(field, label, error)} maxLength={LIMITS.body} />
        </FormField>
      ))}
      {vm.remind && <SwitchRow label={vm.remind} on={draft.remind} onChange={(remind) => onChange({ remind })} />}
      {photos && (
        <FormField label={t('events.photos')} optional={t('common.optional')} error={photoError}>
          <View style={styles.group}>
            <Quiet text={photos.kept} />
            <View style={photoTiles}>
              {draft.attachments.map((photo, at) => (
                <PhotoTile
                  key={photo.uri}
                  uri={photo.uri}
                  label={t('news.attachment_photo', { number: at + 1 })}
                  onRemove={() => onChange({ attachments: draft.attachments.filter((each) => each !== photo) })}
                />
              ))}
              {photos.room > 0 && (
                <AddTile label={t('services.add_photos')} invalid={false} onPress={() => onAddPhotos(photos.room)} />
              )}
            </View>
          </View>
        </FormField>
      )}
      {children}
    </>
  );
}

/**
 * `time` keeps about a third of the pair, which leaves the rest of the row to the date.
 */
const styles = StyleSheet.create({
  group: { gap: 8 },
  pair: { flexDirection: 'row', gap: 10 },
  time: { flexDirection: 'row', width: '34%' },
});
