import type { SpanProps } from './Span.types';

/** Code has thousands of these. A plain `span` is much faster than React Native's text element. */
export const Span = (props: SpanProps) => <span {...props} />;
