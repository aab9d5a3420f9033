import { useLocalSearchParams, useRouter } from 'expo-router';
import { Fragment, type ComponentType } from 'react';
import { ScrollView, View } from 'react-native';

import { LangChip } from '@/ui/button/LangChip';
import { Press } from '@/ui/button/Press';
import { PulseCanvas } from '@/ui/page/PulseCanvas';
import { Text } from '@/ui/text/Text';
import { FlatFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

import { ButtonSection } from './kit/ButtonSection';
import { ChartSection } from './kit/ChartSection';
import { ExtremesSection } from './kit/ExtremesSection';
import { FieldSection } from './kit/FieldSection';
import { FormSection } from './kit/FormSection';
import { IconSection } from './kit/IconSection';
import { ListSection } from './kit/ListSection';
import { QuestionSection } from './kit/QuestionSection';
import { SheetSection } from './kit/SheetSection';
import { SurfaceSection } from './kit/SurfaceSection';
import { TextSection } from './kit/TextSection';

/** One line a family of components. The name is also the address: `/dev/kit?show=buttons&finish=flat`. */
const SECTIONS: Readonly<Record<string, ComponentType>> = {
  text: TextSection,
  buttons: ButtonSection,
  icons: IconSection,
  surfaces: SurfaceSection,
  sheet: SheetSection,
  questions: QuestionSection,
  lists: ListSection,
  forms: FormSection,
  fields: FieldSection,
  charts: ChartSection,
  extremes: ExtremesSection,
};

/** The basic pieces in all their states, in both languages and finishes: the place to judge the look. */
export function KitPage() {
  const { show = 'text', finish } = useLocalSearchParams<{ show?: string; finish?: string }>();
  const router = useRouter();
  const flat = finish === 'flat';
  const Section = SECTIONS[show] ?? TextSection;
  const Finish = flat ? FlatFinish : Fragment;
  return (
    <Finish>
      <PulseCanvas />
      <ScrollView contentContainerStyle={{ padding: 16, paddingBottom: 80, gap: 26 }}>
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8, alignItems: 'center' }}>
          <LangChip />
          <Tab
            label={flat ? 'flat' : 'pulse'}
            selected={flat}
            onPress={() => router.setParams({ finish: flat ? 'pulse' : 'flat' })}
          />
          {Object.keys(SECTIONS).map((name) => (
            <Tab key={name} label={name} selected={name === show} onPress={() => router.setParams({ show: name })} />
          ))}
        </View>
        <Section />
      </ScrollView>
    </Finish>
  );
}

function Tab({ label, selected, onPress }: { label: string; selected: boolean; onPress: () => void }) {
  return (
    <Press selected={selected} onPress={onPress} style={{ padding: 6 }}>
      <Text variant="label" style={{ color: selected ? tokens.textColors.redInk : tokens.textColors.blueInk }}>
        {label}
      </Text>
    </Press>
  );
}
