/**
 * iOS refuses to show a modal while another one is open, opening or closing, unless it is inside the open one. React
 * Native's `Modal` doesn't notice, and never tries again.
 */
export const showsOneWindowAtATime = true;
