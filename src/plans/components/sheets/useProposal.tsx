import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { messageOf } from '@/plans/data/run/planErrors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Small } from '../planParts';

export type Proposal<Result> =
  { status: 'loading' } | { status: 'failed'; error: string } | { status: 'ready'; result: Result };

/**
 * What the service makes of a plan, for a sheet; null while there is nothing to show. Closing the sheet doesn't
 * stop the request: its answer opens the sheet again.
 */
export function useProposal<Result>(request: () => Promise<Result | null>, fallbackError: string) {
  const [proposal, setProposal] = useState<Proposal<Result> | null>(null);
  const [isLoading, ask] = useSingleFlight(() => {
    setProposal({ status: 'loading' });
    return request().then(
      (result) => setProposal(result && { status: 'ready', result }),
      (error) => setProposal({ status: 'failed', error: messageOf(error, fallbackError) }),
    );
  });
  return { proposal, isLoading, ask: () => ask(), close: () => setProposal(null) };
}

export function Waiting({ label }: { label: string }) {
  const { colors } = useTheme();
  return (
    <View role="status" style={styles.waiting}>
      <ActivityIndicator color={colors.primary} />
      <Small size={14}>{label}</Small>
    </View>
  );
}

const styles = StyleSheet.create({ waiting: { alignItems: 'center', gap: 12, paddingVertical: 40 } });
