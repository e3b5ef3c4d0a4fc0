/** The colours of slices, branches and sections. The library's own colours are as dark as the background. */
const SCALE =
  '#2f5d8a #8a4b2a #2e6b4f #7d3560 #5b4a94 #7a5f1e #2c6a73 #8a3d3d #4a5a6b #4d6b2c #6b4a7a #33508c';

/**
 * Colours for the dark theme of the Mermaid library. Its texts are light, but it also draws some tasks in light
 * colours.
 */
export const darkDiagramColors = {
  ...Object.fromEntries(SCALE.split(' ').map((color, index) => [`cScale${index}`, color])),
  activeTaskBkgColor: '#2f5d8a',
  doneTaskBkgColor: '#4a5a6b',
};
