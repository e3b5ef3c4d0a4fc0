/*
 * Puts its children in a card with the margin and hairline border that charts and their
 * placeholder share.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { Card } from '@/ui/Card';

export const ChartFrame = (content: PropsWithChildren) => <Card {...content} style={styles.frame} />;

const styles = StyleSheet.create({ frame: { marginVertical: 12, borderWidth: StyleSheet.hairlineWidth } });
