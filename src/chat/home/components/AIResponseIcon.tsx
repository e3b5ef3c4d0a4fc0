import { VectorMark } from '@/ui/pictures/VectorMark';

/** A spark above two waves. */
const MARK = {
  box: { width: 48, height: 36 },
  path: 'M24 0Q25.6 7.4 33 9Q25.6 10.6 24 18Q22.4 10.6 15 9Q22.4 7.4 24 0ZM2 24C10 16 17 18 24 21.5S38 25 46 18C39 29 31 29 24 25.5S10 20 2 24ZM8 32C14 26.5 19 28 24 30.5S34 33 40 28.5C35 36.5 29 36.5 24 34S14 29.5 8 32Z',
};

export const AIResponseIcon = ({ size = 24, color }: { size?: number; color: string }) => (
  <VectorMark {...MARK} width={size} height={size} color={color} />
);
