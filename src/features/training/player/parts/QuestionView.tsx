import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Side } from '../model/answerDraft';
import type { MatchVM, QuestionVM } from '../model/questionVM';
import { DragOrderList, type OrderActions } from './DragOrderList';
import { MatchCell } from './MatchCell';
import { OptionRow } from './OptionRow';
import { PlayerIcon } from './PlayerIcon';

export interface QuestionActions extends OrderActions {
  choose(id: string): void;
  setValue(value: boolean): void;
  matchTap(side: Side, id: string): void;
}

interface Props {
  vm: QuestionVM;
  on: QuestionActions;
  /** Over the right answer, when the learner's was wrong. */
  solutionTitle: string;
}

const { textColors, surfaces, shadow, tone } = tokens;

/** A question with its answer controls; later, with the verdict on them. */
export function QuestionView({ vm, on, solutionTitle }: Props) {
  const { kicker, prompt, hint } = vm;
  return (
    <View style={styles.page}>
      {kicker && (
        <Text variant="caption" weight="bold" style={{ color: textColors.blueInk }}>
          {kicker}
        </Text>
      )}
      {vm.kind === 'choice' && vm.situation && (
        <View style={styles.bubble}>
          <PlayerIcon name="doctor" size={26} color={textColors.blueInk} />
          <Text variant="lead" style={styles.situation}>
            {vm.situation}
          </Text>
        </View>
      )}
      {prompt !== '' && (
        <Text variant="heading" accessibilityRole="header" style={{ color: textColors.primary }}>
          {prompt}
        </Text>
      )}
      {hint && (
        <Text variant="note" style={{ color: textColors.secondary }}>
          {hint}
        </Text>
      )}
      <Answer vm={vm} on={on} />
      <Solution lines={solutionLines(vm)} title={solutionTitle} />
    </View>
  );
}

function Answer({ vm, on }: Pick<Props, 'vm' | 'on'>) {
  const { locked } = vm;
  switch (vm.kind) {
    case 'choice':
      return (
        <View accessibilityRole={vm.many ? undefined : 'radiogroup'} style={styles.options}>
          {vm.options.map((option) => (
            <OptionRow key={option.id} {...{ option, locked }} many={vm.many} onPress={() => on.choose(option.id)} />
          ))}
        </View>
      );
    case 'true_false':
      return (
        <View style={styles.columns}>
          {vm.options.map((option) => (
            <View key={option.id} style={{ flex: 1 }}>
              <OptionRow {...{ option, locked }} many={false} onPress={() => on.setValue(option.value)} />
            </View>
          ))}
        </View>
      );
    case 'match':
      return <Pairs vm={vm} onTap={on.matchTap} />;
    case 'order':
      return <DragOrderList key={vm.id} vm={vm} on={on} />;
    case 'unknown':
      return (
        <View style={styles.unknown}>
          <PlayerIcon name="alert" size={40} color={textColors.tertiary} />
          <Text variant="body" style={{ textAlign: 'center', color: textColors.primary }}>
            {vm.note}
          </Text>
        </View>
      );
  }
}

function Pairs({ vm: { left, right, locked }, onTap }: { vm: MatchVM; onTap: QuestionActions['matchTap'] }) {
  const column = (cells: MatchVM['left']) => (
    <View style={[styles.options, { flex: 1 }]}>
      {cells.map((item) => (
        <MatchCell key={item.id} {...{ item, locked }} onPress={() => onTap(item.side, item.id)} />
      ))}
    </View>
  );
  return (
    <View style={styles.columns}>
      {column(left)}
      {column(right)}
    </View>
  );
}

function solutionLines(vm: QuestionVM): readonly string[] {
  if (vm.kind === 'match') return vm.solution?.map(({ left, right }) => `${left}: ${right}`) ?? [];
  return (vm.kind === 'order' && vm.solution?.map((step, at) => `${at + 1}. ${step}`)) || [];
}

function Solution({ lines, title }: { lines: readonly string[]; title: string }) {
  if (lines.length === 0) return null;
  return (
    <View style={styles.solution}>
      <Text variant="caption" weight="bold" style={{ color: tone.green.ink }}>
        {title}
      </Text>
      {lines.map((line) => (
        <Text key={line} variant="body" style={{ color: tone.green.ink }}>
          {line}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 10 },
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 22,
    padding: 16,
    backgroundColor: surfaces.card,
    boxShadow: shadow.lift1,
  },
  situation: { flex: 1, color: textColors.primary },
  options: { gap: 10 },
  columns: { flexDirection: 'row', gap: 10 },
  unknown: {
    minHeight: 160,
    borderRadius: 22,
    padding: 20,
    gap: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: surfaces.card,
  },
  solution: { gap: 4, borderRadius: 18, padding: 14, backgroundColor: tone.green.bg },
});
