import { LogoIcon } from '@/ui/pictures/Logo';

/** Who answers: the product itself. */
export const AIResponseIcon = ({ size = 24, color }: { size?: number; color: string }) => (
  <LogoIcon size={size} color={color} />
);
