/*
 * Lays out a whole post from its view model, top to bottom: head, meeting or due card, body,
 * buttons, toast and closing lines. It decides nothing about the post itself; a part is shown when
 * the view model has it. Taps go up through three callbacks, by whether they lead inside the app,
 * outside it, or to the calendar.
 */
import { StyleSheet } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DetailVM } from '../model/detailVM';
import { FootLine } from './FootLine';
import { DueCard, InfoCard } from './InfoCard';
import { PostHead } from './PostHead';
import { Toast } from './Toast';

/**
 * The button's text for each state of `vm.calendar`. A press calls the same `onCalendar` in all
 * three, so the caller has to tell them apart.
 */
const CALENDAR = {
  add: 'news.add_to_calendar',
  in_calendar: 'news.in_calendar',
  remove: 'news.remove_from_calendar',
} as const;

interface Props {
  vm: DetailVM;
  /**
   * Already translated; null shows nothing.
   */
  toast: string | null;
  onOpen: (path: string) => void;
  /** Of an address outside the app. */
  onLink: (url: string) => void;
  onCalendar: () => void;
}

export function PostBody({ vm, toast, onOpen, onLink, onCalendar }: Props) {
  const t = useT();
  // Taken out once, so that the checks below also narrow their types. A contact leaves the app
  // like a meeting link does, while attachments open on a path within it.
  const { body, contact } = vm;
  return (
    <>
      <PostHead vm={vm} />
      <InfoCard rows={vm.info} onLink={onLink} />
      {vm.due && <DueCard due={vm.due} />}
      {body && (
        <PulseCard style={styles.card}>
          {body.label && (
            <Text variant="caption" style={styles.label}>
              {body.label}
            </Text>
          )}
          <Text variant="lead" selectable style={styles.text}>
            {isolateText(body.text)}
          </Text>
        </PulseCard>
      )}
      {vm.attachments.map(({ id, isPdf, label, target }) => (
        <GhostButton key={id} icon={isPdf ? 'doc' : 'image'} label={label} onPress={() => onOpen(target)} />
      ))}
      {contact && <GhostButton icon="chat" label={contact.label} onPress={() => onLink(contact.url)} />}
      {vm.calendar && <GhostButton icon="cal" label={t(CALENDAR[vm.calendar])} onPress={onCalendar} />}
      <Toast text={toast} />
      {vm.foot && <FootLine {...vm.foot} />}
      {vm.ended && <FootLine text={vm.ended} />}
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4, padding: 16 },
  label: { color: tokens.textColors.secondary },
  text: { color: tokens.textColors.primary },
});
