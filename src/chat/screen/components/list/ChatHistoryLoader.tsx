import { StyleSheet, View } from 'react-native';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { ErrorState } from '@/ui/ErrorState';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

/** Above the oldest message, while there are older ones. */
export function ChatHistoryLoader({ disabled, onLoad }: { disabled: boolean; onLoad: () => Promise<void> }) {
  const { text } = useCopy(getChatScreenCopy);
  const [isLoading, load] = useSingleFlight(onLoad);
  return (
    <Button
      variant="plain"
      label={text(isLoading ? 'history.loadingMore' : 'history.loadMore')}
      color="primary"
      weight="medium"
      spinnerReplaces="content"
      busy={isLoading}
      disabled={disabled}
      onPress={() => load()}
      style={styles.loader}
    />
  );
}

/** In place of a chat that is loading, or has failed to. */
export function ChatHistoryPlaceholder({ failed, onRetry }: { failed: boolean; onRetry: () => void }) {
  const { colors } = useTheme();
  const { text } = useCopy(getChatScreenCopy);
  if (failed) {
    return (
      <ErrorState
        variant="screen"
        title={text('error.genericResearch')}
        retryLabel={text('message.tapRetry')}
        onRetry={onRetry}
      />
    );
  }
  return (
    <View style={styles.waiting}>
      <ActivityIndicator size="large" color={colors.primary} accessibilityLabel={text('history.loading')} />
    </View>
  );
}

const styles = StyleSheet.create({
  loader: { marginBottom: 12 },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
