import type { SpanProps } from './Span.types';

/**
 * A plain `span`: code has thousands of these, and react-native-web's text elements are much more expensive for a
 * browser.
 */
export const Span = (props: SpanProps) => <span {...props} />;
