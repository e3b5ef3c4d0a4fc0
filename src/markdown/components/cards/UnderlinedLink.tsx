import type { ReactNode } from 'react';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { LinkText } from '../text/LinkText';

/** A link with the font and size of the text around it. */
export function UnderlinedLink({ href, children }: { href: string; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <LinkText href={href}>
      <UnthemedText style={{ color: colors.primary, textDecorationLine: 'underline' }}>
        {children}
      </UnthemedText>
    </LinkText>
  );
}
