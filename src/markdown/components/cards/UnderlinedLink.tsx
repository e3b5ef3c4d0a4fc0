import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { LinkText } from '../LinkText';

/** A link within a text of its own look. */
export function UnderlinedLink({ href, children }: { href: string; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <LinkText href={href}>
      <Text style={{ color: colors.primary, textDecorationLine: 'underline' }}>{children}</Text>
    </LinkText>
  );
}
