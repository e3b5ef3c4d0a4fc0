/*
 * Covers the states in which a chat's messages aren't all on the screen: a button that fetches
 * older ones, a small notice above new messages, and a view that fills the place of the whole
 * chat. None of these loads anything itself: the caller passes `onLoad` or `onRetry`. The notice
 * and the placeholder take the same `reason`, so one loading state can drive either of them.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { ErrorState } from '@/ui/ErrorState';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

/** Shown above the oldest loaded message if there are older ones. */
export function ChatHistoryLoader({ disabled, onLoad }: { disabled: boolean; onLoad: () => Promise<void> }) {
  const { text } = useCopy(getChatScreenCopy);
  // `isLoading` changes the label and the spinner together. `disabled` is separate, so the caller
  // can block the button for reasons of its own.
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

/**
 * `onRetry` is used only for `failed`. `loading` shows a spinner, and `gone` is final, so neither
 * view offers a retry for it.
 */
type MissingProps = { reason: 'loading' | 'failed' | 'gone'; onRetry: () => void };

/**
 * Shown above new messages while the chat's earlier ones are missing. If the chat was deleted, an alert says so
 * instead.
 */
export function ChatHistoryNotice({ reason, onRetry }: MissingProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getChatScreenCopy);
  // This return has to stay below the hooks, because React needs the same hooks in every render,
  // also when `reason` changes.
  if (reason === 'gone') return null;
  if (reason === 'failed') {
    return (
      <ErrorState
        title={text('error.genericResearch')}
        retryLabel={text('message.tapRetry')}
        onRetry={onRetry}
        style={styles.notice}
      />
    );
  }
  return (
    <View style={styles.notice}>
      <ActivityIndicator color={colors.primary} accessibilityLabel={text('history.loading')} />
    </View>
  );
}

/** Shown in place of a chat that was deleted or isn't loaded. */
export function ChatHistoryPlaceholder({ reason, onRetry }: MissingProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getChatScreenCopy);
  if (reason === 'gone') return <ErrorState variant="screen" icon={Trash2} title={text('deleted.title')} />;
  if (reason === 'failed') {
    return (
      <ErrorState
        variant="screen"
        title={text('error.genericResearch')}
        retryLabel={text('message.tapRetry')}
        onRetry={onRetry}
      />
    );
  }
  // Only `loading` is left here. The `flex: 1` of `waiting` centres the spinner in whatever height
  // the parent gives.
  return (
    <View style={styles.waiting}>
      <ActivityIndicator size="large" color={colors.primary} accessibilityLabel={text('history.loading')} />
    </View>
  );
}

const styles = StyleSheet.create({
  loader: { marginBottom: 12 },
  notice: { marginBottom: 24 },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
