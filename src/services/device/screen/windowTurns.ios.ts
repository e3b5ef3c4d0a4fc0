/**
 * iOS refuses to show a modal while another one is open, opening or closing. React Native's `Modal` then believes that
 * it is shown, and never tries again.
 */
export const showsOneWindowAtATime = true;
