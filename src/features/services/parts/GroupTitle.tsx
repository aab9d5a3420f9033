import { View } from 'react-native';

import { SectionTitle } from '@/ui/list/SectionTitle';

/** The name of what follows, or the room that sets it apart. */
export const GroupTitle = ({ title }: { title: string | null }) =>
  title ? <SectionTitle title={title} /> : <View style={{ height: 22 }} />;
