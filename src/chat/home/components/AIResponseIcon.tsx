import { LogoIcon } from '@/ui/pictures/Logo';

/** The product's logo, which stands for the assistant. */
export const AIResponseIcon = ({ size = 24, color }: { size?: number; color: string }) => (
  <LogoIcon size={size} color={color} />
);
