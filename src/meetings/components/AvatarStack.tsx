import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Row } from '@/ui/Row';

const SIZE = 26;
const OVERLAP = 8;

type AvatarStackProps = {
  names: string[];
  /** The circles' colours by position. Without them, all circles are grey. */
  circleColors?: string[];
};

/** Shows initials in circles that overlap. */
export function AvatarStack({ names, circleColors }: AvatarStackProps) {
  const { colors } = useTheme();
  return (
    <Row aria-hidden>
      {names.map((name, index) => (
        <Avatar
          // biome-ignore lint/suspicious/noArrayIndexKey: two people may have one name
          key={index}
          name={name.trim() || '?'}
          size={SIZE}
          textSize={11}
          fill={circleColors?.[index % circleColors.length] ?? 'muted'}
          color={circleColors ? '#ffffff' : 'foreground'}
          style={{
            marginStart: index > 0 ? -OVERLAP : 0,
            zIndex: names.length - index,
            borderWidth: 2,
            borderColor: colors.background,
          }}
        />
      ))}
    </Row>
  );
}
