import { haptics } from '@/services/device/system/haptics';
import { openLink } from '@/services/links/links';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { useMarkdown } from '../MarkdownContext';
import type { LinkTextProps } from './LinkText.types';

export function LinkText({ href, children }: LinkTextProps) {
  const { styles } = useMarkdown();
  const open = () => {
    haptics.lightImpact();
    void openLink(href);
  };
  return (
    <UnthemedText accessibilityRole="link" style={styles.link} onPress={open}>
      {children}
    </UnthemedText>
  );
}
