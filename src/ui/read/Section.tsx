import { View } from 'react-native';

import { SectionTitle } from '@/ui/list/SectionTitle';

/** The heading of a section, or the space that stands in for one. */
export const Section = ({ title }: { title: string | null | undefined }) =>
  title ? <SectionTitle title={title} /> : <View style={{ height: 16 }} />;
