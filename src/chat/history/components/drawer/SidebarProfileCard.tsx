/*
 * Shows the signed-in user's avatar and name as a pressable row with a line above it.
 * accountIdentity combines the session's user, the loaded profile and the account label into what
 * is shown.
 */
import { StyleSheet } from 'react-native';
import { accountIdentity } from '@/chat/history/data/accountIdentity';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useAuth } from '@/services/session/AuthProvider';
import { useProfile } from '@/services/user/profile';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { ListRow } from '@/ui/controls/ListRow';

export function SidebarProfileCard({ onPress }: { onPress: () => void }) {
  const { colors, fontScale } = useTheme();
  const accountLabel = useLocalization().t('settings.account');
  // The profile's data may still be undefined on the first renders, so accountIdentity has to cope
  // without it.
  const { displayName, initial, avatarUrl } = accountIdentity(
    useAuth().user,
    useProfile().data,
    accountLabel,
  );

  // The initials grow with the font scale: at 1.5 they are 24 instead of 16. Screen readers hear
  // the account label before the name.
  return (
    <ListRow
      chevron
      label={displayName}
      labelProps={{ weight: 'semiBold', numberOfLines: 2 }}
      accessibilityLabel={`${accountLabel}: ${displayName}`}
      icon={<Avatar uri={avatarUrl} initials={initial} textSize={16 * fontScale} style={styles.avatar} />}
      haptic="lightImpact"
      onPress={onPress}
      style={[styles.card, { borderTopColor: colors.border }]}
    />
  );
}

const styles = StyleSheet.create({
  card: { minHeight: 60, paddingHorizontal: 16, borderRadius: 0, borderTopWidth: StyleSheet.hairlineWidth },
  avatar: { borderRadius: 12 },
});
