import { icon, wordmark } from './brandShapes';
import { VectorMark } from './VectorMark';

/** The product's name. */
export const Logo = (props: { width: number; height: number; color: string }) => (
  <VectorMark {...wordmark} {...props} label="Marrowtide" />
);

/** The product's icon: decoration beside a name or a text. */
export const LogoIcon = ({ size, color }: { size: number; color: string }) => (
  <VectorMark {...icon} width={size} height={size} color={color} />
);
