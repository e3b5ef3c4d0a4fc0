import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { RefreshControl } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { createStore } from '@/services/createStore';
import { canPullToRefresh } from '@/services/device/input/pullToRefresh';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '../controls/IconButton';
import { useSingleFlight } from '../hooks/useSingleFlight';
import { getListCopy } from './list.copy';

/** Counts the user’s refreshes. With each, pictures that have failed are loaded again. */
export const refreshCount = createStore(0);

/**
 * `control` is for a scroll view's `refreshControl`. Where the user can't pull, there is a `button` instead. Both only
 * spin for refreshes by the user.
 */
export function useRefresh(onRefresh?: () => unknown) {
  const { colors } = useTheme();
  const copy = useCopy(getListCopy);
  const [isRefreshing, refresh] = useSingleFlight(() => {
    refreshCount.set((count) => count + 1);
    return Promise.resolve(onRefresh?.()).catch((error) => console.warn('Could not refresh:', error));
  });

  if (!onRefresh) return {};
  if (canPullToRefresh) {
    return {
      control: (
        <RefreshControl
          refreshing={isRefreshing}
          onRefresh={refresh}
          tintColor={colors.primary}
          colors={[colors.primary]}
          progressBackgroundColor={colors.popover}
        />
      ),
    };
  }
  return {
    button: (
      <IconButton
        icon={RefreshCw}
        label={copy.refresh}
        size={32}
        iconSize={16}
        color="mutedForeground"
        busy={isRefreshing}
        onPress={() => refresh()}
      />
    ),
  };
}
