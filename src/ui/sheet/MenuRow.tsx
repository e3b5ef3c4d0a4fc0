import { useTheme } from '@/theme/ThemeProvider';
import type { IconSource } from '../controls/Icon';
import { ListRow } from '../controls/ListRow';

export type MenuRowProps = {
  label: string;
  description?: string;
  icon?: IconSource | null;
  onPress: () => void;
  destructive?: boolean;
  disabled?: boolean;
  /** If this is given, even as false, the row is one of several choices. */
  selected?: boolean;
};

export function MenuRow(row: MenuRowProps) {
  const { colors } = useTheme();

  return <ListRow {...row} style={row.selected && { backgroundColor: colors.inputSurface }} />;
}
