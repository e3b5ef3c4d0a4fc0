import { SectionLabel } from '@/ui/controls/SectionLabel';
import type { TextProps } from '@/ui/controls/Text';

export const Eyebrow = ({ children, style, ...text }: TextProps & { children: string }) => (
  <SectionLabel {...text} style={[{ letterSpacing: 1.1 }, style]}>
    {children.toUpperCase()}
  </SectionLabel>
);
