import { useEffect } from 'react';
import { getMobileShellCopy } from '@/i18n/shell.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { EmptyState } from '@/ui/controls/EmptyState';
import { goBackOr } from '@/ui/ScreenHeader';

const SHOWN_MS = 300;

/**
 * Shown briefly if the app starts with the link that returns from connecting a service, such as Gmail. `connectFlow`
 * does the rest.
 */
export function ComposioAuthCallbackScreen() {
  const { colors } = useTheme();
  const { finishingConnection } = useCopy(getMobileShellCopy);

  useEffect(() => {
    const timer = setTimeout(() => goBackOr('/'), SHOWN_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <EmptyState
      icon={<ActivityIndicator color={colors.primary} />}
      title={finishingConnection}
      titleProps={{ size: 14, weight: 'medium', color: 'mutedForeground' }}
      style={{ backgroundColor: colors.background }}
    />
  );
}
