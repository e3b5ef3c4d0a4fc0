import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from './controls/ActivityIndicator';
import { ErrorState } from './ErrorState';
import { useHasLasted } from './hooks/useHasLasted';
import { lazyPart } from './lazyPart';
import { useMissingCode } from './newVersion';

const SPINNER_DELAY_MS = 400;

/** What a tab, a page of a sheet or a drawer holds: it shows that its code is on the way, or can't be fetched. */
export const lazyPanel = <Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
  Placeholder: () => ReactNode = Waiting,
) => lazyPart(importModule, name, Placeholder, MissingPanel);

/** What comes up between other things, such as above the composer: nothing stands in for it on its way. */
export const lazyRow = <Module, Name extends keyof Module>(importModule: () => Promise<Module>, name: Name) =>
  lazyPart(importModule, name, undefined, MissingRow);

/** Most code comes at once: only a slow line is worth a sign. */
export function Waiting() {
  const { colors } = useTheme();
  const isSlow = useHasLasted('waiting', SPINNER_DELAY_MS);
  return (
    <View style={styles.waiting}>{isSlow && <ActivityIndicator color={colors.primary} size="large" />}</View>
  );
}

type MissingProps = { onRetry: () => void };

function MissingPanel({ onRetry, style }: MissingProps & { style?: ViewStyle }) {
  return <ErrorState {...useMissingCode(onRetry)} style={style} />;
}

const MissingRow = ({ onRetry }: MissingProps) => <MissingPanel onRetry={onRetry} style={styles.row} />;

const styles = StyleSheet.create({
  waiting: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  row: { marginHorizontal: 12, marginVertical: 6 },
});
