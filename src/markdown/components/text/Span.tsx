/*
 * Draws a styled part of a text as a nested text element.
 */
import { UnthemedText } from '@/ui/controls/UnthemedText';
import type { SpanProps } from './Span.types';

export const Span = (props: SpanProps) => <UnthemedText {...props} />;
