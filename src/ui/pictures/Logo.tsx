import { icon, wordmark } from './brandShapes';
import { VectorMark } from './VectorMark';

/** The product's name, as a picture. */
export const Logo = (props: { width: number; height: number; color: string }) => (
  <VectorMark {...wordmark} {...props} label="Marrowtide" />
);

/** The product's icon, as decoration next to a name or a text. */
export const LogoIcon = ({ size, color }: { size: number; color: string }) => (
  <VectorMark {...icon} width={size} height={size} color={color} />
);
