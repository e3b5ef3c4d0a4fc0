import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '../controls/ActivityIndicator';
import { ErrorState } from '../ErrorState';
import { getListCopy } from './list.copy';
import type { ListSource } from './listSource';

export function ListSpinner({ fills = false }) {
  const { colors } = useTheme();
  const { loading } = useCopy(getListCopy);
  return (
    <View style={[styles.spinner, fills && styles.fill]}>
      <ActivityIndicator
        color={colors.primary}
        size={fills ? 'large' : 'small'}
        accessibilityLabel={loading}
      />
    </View>
  );
}

type Props = {
  source: Pick<ListSource, 'refetch' | 'isFetching' | 'fetchNextPage'>;
  of: 'load' | 'refresh' | 'more';
};

export function ListFailure({ source, of }: Props) {
  return (
    <ErrorState
      variant={of === 'load' ? 'screen' : 'inline'}
      title={useCopy(getListCopy)[`${of}Failed`]}
      retrying={source.isFetching}
      onRetry={() => (of === 'more' ? source.fetchNextPage?.() : source.refetch())}
      style={of !== 'load' && styles.notice}
    />
  );
}

const styles = StyleSheet.create({
  spinner: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  fill: { flexGrow: 1 },
  notice: { marginVertical: 8 },
});
