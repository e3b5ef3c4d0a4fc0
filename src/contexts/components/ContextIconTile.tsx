/*
 * Draws a context's glyph on a rounded tile tinted with the context's colour.
 */
import { CONTEXT_ICON, type ContextRecord, resolveContextGlyph } from '@/contexts/data/contextRecord';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';

export function ContextIconTile({ icon, color }: Pick<ContextRecord, 'icon' | 'color'>) {
  const { colors } = useTheme();
  const glyph = resolveContextGlyph(icon);
  // The test uses the resolved glyph, so an icon that resolves to `CONTEXT_ICON` gets the muted
  // tint, and the context's own colour is ignored.
  const fill =
    glyph === CONTEXT_ICON ? withAlpha(colors.mutedForeground, 0.1) : withAlpha(color, 0.14, colors.primary);
  return (
    <Avatar
      initials={glyph}
      size={40}
      textSize={20}
      weight="regular"
      fill={fill}
      style={{ borderRadius: 12 }}
    />
  );
}
