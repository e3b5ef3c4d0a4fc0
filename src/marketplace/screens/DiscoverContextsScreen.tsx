import { router } from 'expo-router';
import { useEffect } from 'react';
import { getMobileShellCopy } from '@/i18n/shell.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { EmptyState } from '@/ui/controls/EmptyState';

/** Only redirects: the contexts of other users are in the marketplace. */
export function DiscoverContextsScreen() {
  const { colors } = useTheme();
  const { openingMarketplace } = useCopy(getMobileShellCopy);
  // Doesn't use `Redirect`: on phones, that would open a second set of tabs on top of the first.
  useEffect(() => router.dismissTo('/(tabs)/marketplace'), []);
  return (
    <EmptyState
      icon={<ActivityIndicator color={colors.primary} />}
      title={openingMarketplace}
      titleProps={{ size: 14, weight: 'semiBold', color: 'mutedForeground' }}
      style={{ backgroundColor: colors.background }}
    />
  );
}
