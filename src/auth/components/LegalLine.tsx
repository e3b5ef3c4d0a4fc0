/*
 * Draws one line of legal text with links to the terms and the privacy page. The links are texts
 * inside a text, so they wrap with the sentence.
 */
import { openWithSystem } from '@/services/device/pages/webPage';
import { getAppBaseUrl } from '@/services/requests';
import { Text } from '@/ui/controls/Text';
import { nightColors } from './nightColors';
import { useLoginCopy } from './useLoginCopy';

/**
 * The page name is also the URL path, so 'terms' opens the app's base URL plus /terms. A failure
 * to open it is logged and goes no further.
 */
export const openLegalPage = (page: 'terms' | 'privacy') => {
  openWithSystem(`${getAppBaseUrl()}/${page}`).catch((error) => console.warn('[Auth] No browser:', error));
};

export function LegalLine() {
  const { text } = useLoginCopy();
  // The page name completes the copy keys too: 'terms' reads a11y.terms and legal.terms.
  const link = (page: 'terms' | 'privacy') => (
    <Text
      role="link"
      aria-label={text(`a11y.${page}`)}
      onPress={() => openLegalPage(page)}
      style={textStyles.link}
    >
      {text(`legal.${page}`)}
    </Text>
  );

  return (
    <Text size={12.5} lineHeight={19} color={nightColors.faintInk} align="center">
      {text('legal.prefix')}
      {link('terms')}
      {text('legal.between')}
      {link('privacy')}
      {text('legal.suffix')}
    </Text>
  );
}

const textStyles = {
  link: { fontSize: 12.5, color: nightColors.quietInk, textDecorationLine: 'underline' },
} as const;
