import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { firstName } from '@/core/session/cardUser';
import type { SavedAccount } from '@/core/session/saved-accounts/savedAccountsIndex';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { nameArgs } from '../model/nameArgs';
import { groupPhoneDisplay } from '../model/phoneDisplay';
import { InitialsAvatar } from './InitialsAvatar';

interface Props {
  accounts: readonly SavedAccount[];
  /** The employee whose account is being opened. */
  picking: string | null;
  onPick: (account: SavedAccount) => void;
}

/** The accounts kept on this phone: one touch signs in to any of them. */
export function SavedAccounts({ accounts, picking, onPick }: Props) {
  const t = useT();
  if (accounts.length === 0) return null;
  return (
    <View style={styles.block}>
      <Text variant="label" accessibilityRole="header" style={styles.title}>
        {t('login.saved_accounts')}
      </Text>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.people}
      >
        {accounts.map((account) => {
          const { employeeId, phone } = account;
          const name = account.fullName ?? groupPhoneDisplay(phone);
          return (
            <Pressable
              key={employeeId}
              accessibilityRole="button"
              accessibilityLabel={t('login.sign_in_as', nameArgs(name))}
              aria-busy={picking === employeeId}
              onPress={() => onPick(account)}
              style={person}
            >
              <InitialsAvatar name={account.fullName ?? ''} size={52} busy={picking === employeeId} />
              <Text variant="caption" numberOfLines={1} style={styles.name}>
                {account.fullName ? firstName(account.fullName) : phone.slice(-4)}
              </Text>
            </Pressable>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 10 },
  title: { color: tokens.textColors.secondary, marginHorizontal: 4 },
  people: { gap: 4 },
  person: { width: 68, alignItems: 'center', gap: 6, paddingVertical: 4 },
  name: { color: tokens.textColors.primary, maxWidth: '100%' },
});
const person = pressDim(0.7, styles.person);
