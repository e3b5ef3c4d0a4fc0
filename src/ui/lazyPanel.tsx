import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { ErrorState } from './ErrorState';
import { lazyPart } from './lazyPart';
import { useMissingCode } from './newVersion';
import { Waiting } from './Waiting';

/** What a tab, a page of a sheet or a drawer holds: it shows that its code is on the way, or can't be fetched. */
export const lazyPanel = <Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
  Placeholder: () => ReactNode = Waiting,
) => lazyPart(importModule, name, Placeholder, MissingPanel);

/** What comes up between other things, such as above the composer: nothing stands in for it on its way. */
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
