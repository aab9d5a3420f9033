import { useTranslation } from 'react-i18next';
import { View } from 'react-native';

import { BrandLogo } from './BrandLogo';
import { LangChip } from './LangChip';

/** The top of the sign-in screens. */
export function LogoTopLine({ onLanguagePicked }: { onLanguagePicked?: () => void }) {
  const { t } = useTranslation();
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 }}>
      <BrandLogo height={30} accessibilityLabel={t('common.tarvo_logo')} />
      <LangChip onPicked={onLanguagePicked} />
    </View>
  );
}
