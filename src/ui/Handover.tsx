import type { PropsWithChildren, RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFocusHeir } from './hooks/useFocusHeir';

/**
 * Around controls that others take the place of: whoever works them by keyboard goes on from the view `to`, which
 * has `heirProps`.
 */
export const Handover = ({ to, children }: PropsWithChildren<{ to: RefObject<View | null> }>) => (
  <View {...useFocusHeir(to)} style={styles.inPlace}>
    {children}
  </View>
);

const styles = StyleSheet.create({ inPlace: { display: 'contents' } });
