import { SectionLabel } from '@/ui/controls/SectionLabel';
import type { TextProps } from '@/ui/controls/Text';

/** The small label above a section or a spoken turn in the voice screens. */
export const Eyebrow = ({ style, ...text }: TextProps) => (
  <SectionLabel {...text} style={[{ letterSpacing: 1.1 }, style]} />
);
