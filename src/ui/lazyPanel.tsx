import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { ErrorState } from './ErrorState';
import { lazyPart } from './lazyPart';
import { useMissingCode } from './newVersion';
import { Waiting } from './Waiting';

/**
 * A `lazyPart` for the content of a tab, a drawer or a sheet's page. Shows a spinner while its code is loading, and an
 * error if that fails.
 */
export const lazyPanel = <Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
  Placeholder: () => ReactNode = Waiting,
) => lazyPart(importModule, name, Placeholder, MissingPanel);

/**
 * A `lazyPart` that appears between other content, for example above the composer. Shows nothing while its code is
 * loading, and an error if that fails.
 */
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
