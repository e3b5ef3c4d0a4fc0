/**
 * Measures at 100px, so dividing by 100 gives ems.
 */
const ruler = document.createElement('canvas').getContext('2d');

export function widthOf(text: string) {
  if (!ruler) return text.length / 2;
  ruler.font = '100px serif';
  return ruler.measureText(text).width / 100;
}
