import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { SectionTitle } from '@/ui/list/SectionTitle';

interface Props {
  title?: string;
  link?: string | null;
  onLink?: () => void;
}

/** A card with its heading, and the space above both: what is not drawn leaves no gap. */
export const SectionFrame = ({ title, link, onLink, children }: PropsWithChildren<Props>) => (
  <View style={title ? null : { marginTop: 16 }}>
    {title && <SectionTitle title={title} link={link} onLink={onLink} />}
    {children}
  </View>
);
