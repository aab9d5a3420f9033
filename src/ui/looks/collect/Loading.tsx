import { ActivityIndicator } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

export const Loading = () => <ActivityIndicator color={tokens.brand.trust} style={{ marginTop: 40 }} />;
