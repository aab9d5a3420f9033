/*
 * Draws one run of report files as a card, in two forms that end in the same list of files.
 * CurrentRun shows everything at once, while RunCard shows a head that can be pressed and adds the
 * line, the sent text, the errors and the files when isOpen is true. Neither keeps state: the busy
 * file, the open card and the act of sharing come in as props, so the owner must draw again with
 * new props for a tap to show.
 */
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { Hair } from '@/ui/looks/collect/Hair';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { fileKey } from '../data/download';
import type { RunView } from '../model/runs';

interface FilesProps {
  ctx: ViewContext;
  run: RunView;
  /** The file that is on its way; the others wait for it. */
  busy: string | null;
  onShare: (runId: string, name: string) => void;
}

/**
 * The map's array is returned as it is, so a run without files draws nothing here. The row's key
 * is the file name, which therefore has to be unique within a run. The label changes only where
 * busy equals the key made of run id and name, so a file of the same name in another run keeps its
 * usual label. The button is disabled for any busy value, which also stops a second tap on the
 * file being prepared.
 */
function Files({ ctx, run: { id, files }, busy, onShare }: FilesProps) {
  return files.map(({ name, rows }) => (
    <View key={name} style={styles.file}>
      <Text variant="meta" style={styles.quiet}>
        {`${isolate(name)} · ${rows}`}
      </Text>
      <GhostButton
        icon="doc"
        label={ctx.t(busy === fileKey(id, name) ? 'ego.preparing_file' : 'ego.share_file')}
        disabled={busy !== null}
        onPress={() => onShare(id, name)}
      />
    </View>
  ));
}

/** A run whose files are the newest: all of it is in view. */
export const CurrentRun = (props: FilesProps) => (
  <PulseCard style={styles.card}>
    <View style={styles.head}>
      <Text variant="body" weight="semibold" style={styles.title}>
        {props.run.title}
      </Text>
      <Pill pill={props.run.status} />
    </View>
    <Text variant="meta" style={styles.quiet}>
      {props.run.line}
    </Text>
    <Files {...props} />
  </PulseCard>
);

/** One of all runs. A tap on its head shows the rest. */
export function RunCard({ isOpen, onToggle, ...props }: FilesProps & { isOpen: boolean; onToggle: () => void }) {
  // With isOpen and onToggle taken out, props is exactly what Files needs and can be spread into
  // it further down.
  const { ctx, run } = props;
  // Used for both the visible heading and the spoken label, so the two cannot drift apart.
  const name = `${run.date} · ${run.shortTitle}`;
  return (
    <PulseCard style={styles.card}>
      <PressRow
        accessibilityLabel={joinA11y(name, run.status.label, run.filesText)}
        aria-expanded={isOpen}
        onPress={onToggle}
        style={styles.toggle}
      >
        <View style={styles.words}>
          <Text variant="body" weight="semibold" style={styles.ink}>
            {name}
          </Text>
          <View style={styles.start}>
            <Pill pill={run.status} />
          </View>
        </View>
        <Text variant="meta" style={styles.quiet}>
          {run.filesText}
        </Text>
      </PressRow>
      {isOpen && (
        <>
          <Hair />
          <Text variant="meta" style={styles.quiet}>
            {run.line}
          </Text>
          {run.sentText && (
            <Text variant="meta" style={styles.quiet}>
              {run.sentText}
            </Text>
          )}
          {run.errors.length > 0 && (
            <Text variant="label" weight="semibold" style={styles.fault}>
              {ctx.t('ego.errors_title')}
            </Text>
          )}
          {run.errors.map((text) => (
            <Text key={text} variant="meta" style={styles.fault}>
              {isolate(text)}
            </Text>
          ))}
          <Files {...props} />
        </>
      )}
    </PulseCard>
  );
}

const { primary, secondary, dangerInk } = tokens.textColors;
/**
 * The row direction of start lets the pill keep its own width; in the column of words it would be
 * stretched to the full width. The flex of words takes the room that the files text leaves, and
 * title may shrink so that a long one wraps.
 */
const styles = StyleSheet.create({
  card: { gap: 10, paddingVertical: 14, paddingHorizontal: 16 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  toggle: { minHeight: 48 },
  words: { flex: 1, gap: 6 },
  start: { flexDirection: 'row' },
  title: { flexGrow: 1, flexShrink: 1, color: primary },
  ink: { color: primary },
  quiet: { color: secondary },
  fault: { color: dangerInk },
  file: { gap: 6 },
});
