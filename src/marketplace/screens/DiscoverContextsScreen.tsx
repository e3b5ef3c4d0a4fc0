import { router } from 'expo-router';
import { useEffect } from 'react';
import { getMobileShellCopy } from '@/i18n/shell.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { EmptyState } from '@/ui/controls/EmptyState';

/** An address that leads on: the contexts of others are found in the marketplace. */
export function DiscoverContextsScreen() {
  const { colors } = useTheme();
  const { openingMarketplace } = useCopy(getMobileShellCopy);
  // Not by a redirect: on phones that would put a second set of tabs above the first.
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
