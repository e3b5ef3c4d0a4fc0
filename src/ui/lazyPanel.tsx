import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { DelayedSpinner } from './DelayedSpinner';
import { ErrorState } from './ErrorState';
import { lazyPart } from './lazyPart';
import { useMissingCode } from './newVersion';

/**
 * For the content of a tab, a drawer or a card, for example. Shows `Placeholder` while the code is loading, and an
 * error if that fails.
 */
export const lazyPanel = <Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
  Placeholder: () => ReactNode = DelayedSpinner,
) => lazyPart(importModule, name, Placeholder, MissingPanel);

/** For something between other content, such as above the composer. Shows nothing while the code is loading. */
export const lazyRow = <Module, Name extends keyof Module>(importModule: () => Promise<Module>, name: Name) =>
  lazyPart(importModule, name, undefined, MissingRow);

type MissingProps = { onRetry: () => void };

function MissingPanel({ onRetry, style }: MissingProps & { style?: ViewStyle }) {
  return <ErrorState {...useMissingCode(onRetry)} style={style} />;
}

const MissingRow = ({ onRetry }: MissingProps) => <MissingPanel onRetry={onRetry} style={styles.row} />;

const styles = StyleSheet.create({
  row: { marginHorizontal: 12, marginVertical: 6 },
});
