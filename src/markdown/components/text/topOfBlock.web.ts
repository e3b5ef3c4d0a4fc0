import type { View } from 'react-native';

export function topOfBlock(block: View, content: View) {
  const [inner, outer] = [block, content].map((view) => view as unknown as HTMLElement);
  if (!inner || !outer) return 0;
  const space = Number.parseFloat(inner.style.paddingTop);
  return inner.getBoundingClientRect().top + space - outer.getBoundingClientRect().top;
}
