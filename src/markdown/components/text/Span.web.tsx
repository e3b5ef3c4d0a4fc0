import type { SpanProps } from './Span.types';

/** Code has thousands of these, and for a browser each text element of the toolkit is a layer of its own. */
export const Span = (props: SpanProps) => <span {...props} />;
