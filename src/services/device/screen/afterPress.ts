/** For a change of layout that a lost focus brings about. On phones a press on a control takes no focus away. */
export const afterPress = (run: () => void) => run();
