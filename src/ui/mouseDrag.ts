import type { ScrollViewProps } from 'react-native';

/** Props for a row that scrolls sideways. On phones, a finger scrolls it without them. */
export const mouseDragProps: ScrollViewProps = {};
