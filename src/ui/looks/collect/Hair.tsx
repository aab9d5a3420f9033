import { View } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

/** A line between the parts of a card. */
export const Hair = () => <View style={{ height: 1, backgroundColor: tokens.line.hair }} />;
