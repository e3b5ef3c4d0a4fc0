/*
 * Draws what a list shows in place of rows, or next to them, while it loads or after a request has
 * failed. Both components take their texts from the list's copy, and the failure's retry goes back
 * to the source that failed.
 */
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '../controls/ActivityIndicator';
import { ErrorState } from '../ErrorState';
import { getListCopy } from './list.copy';
import type { ListSource } from './listSource';

export function ListSpinner({ fillsScreen = false }) {
  const { colors } = useTheme();
  const { loading } = useCopy(getListCopy);
  return (
    <View style={[styles.spinner, fillsScreen && styles.fill]}>
      <ActivityIndicator
        color={colors.primary}
        size={fillsScreen ? 'large' : 'small'}
        accessibilityLabel={loading}
      />
    </View>
  );
}

/** A screen's own texts for failures, which are then shown inline. */
export type FailureTexts = { title: string; retryLabel?: string };

type Props = {
  source: Pick<ListSource, 'refetch' | 'isFetching' | 'fetchNextPage' | 'error'>;
  /** "load" is for the first rows, and "more" for the next page. */
  failedAction: 'load' | 'refresh' | 'more';
  texts?: FailureTexts;
};

/**
 * The title follows from the action, so "more" reads `moreFailed`, but `texts` is spread after it
 * and replaces it. A failed "more" requests the next page again; the other actions refetch the
 * list.
 */
export function ListFailure({ source, failedAction, texts }: Props) {
  const copy = useCopy(getListCopy);
  // A screen that brings its own texts gets the inline form even when the first rows fail.
  const isFullScreen = failedAction === 'load' && !texts;
  return (
    <ErrorState
      variant={isFullScreen ? 'screen' : 'inline'}
      title={copy[`${failedAction}Failed`]}
      {...texts}
      error={source.error}
      retrying={source.isFetching}
      onRetry={() => (failedAction === 'more' ? source.fetchNextPage?.() : source.refetch())}
      style={!isFullScreen && styles.notice}
    />
  );
}

const styles = StyleSheet.create({
  spinner: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  fill: { flexGrow: 1 },
  notice: { marginVertical: 8 },
});
