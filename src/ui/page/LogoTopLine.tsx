import { View } from 'react-native';

import type { Language } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { LangChip } from '@/ui/button/LangChip';
import { BrandLogo } from '@/ui/icon/BrandLogo';

/** The top of the sign-in screens. */
export function LogoTopLine({ onLanguagePicked }: { onLanguagePicked?: (language: Language) => void }) {
  const t = useT();
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 }}>
      <BrandLogo height={30} accessibilityLabel={t('common.tarvo_logo')} />
      <LangChip onPicked={onLanguagePicked} />
    </View>
  );
}
