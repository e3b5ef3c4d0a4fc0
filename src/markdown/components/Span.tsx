/*
 * Hands all its props on to the platform's text element unchanged.
 */
import { Text } from 'react-native';
import type { SpanProps } from './Span.types';

export const Span = (props: SpanProps) => <Text {...props} />;
