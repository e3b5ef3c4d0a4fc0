/*
 * Draws a link as pressable text and hands its address to `openLink` from the Markdown context.
 */
import { haptics } from '@/services/device/system/haptics';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { useMarkdown } from '../MarkdownContext';
import type { LinkTextProps } from './LinkText.types';

export function LinkText({ href, children }: LinkTextProps) {
  const { styles, openLink } = useMarkdown();
  const open = () => {
    haptics.lightImpact();
    // Without an address, a press is still felt but opens nothing.
    if (href) openLink(href);
  };
  return (
    <UnthemedText accessibilityRole="link" style={styles.link} onPress={open}>
      {children}
    </UnthemedText>
  );
}
