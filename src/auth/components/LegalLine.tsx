import { Linking, Text } from 'react-native';
import { getAppBaseUrl } from '@/services/requests';
import { DynamicText } from '@/theme/DynamicText';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';
import { night } from './nightColors';
import { useLoginCopy } from './useLoginCopy';

export const openLegalPage = (page: 'terms' | 'privacy') => {
  Linking.openURL(`${getAppBaseUrl()}/${page}`).catch((error) => console.warn('[Auth] No browser:', error));
};

export function LegalLine() {
  const { text } = useLoginCopy();
  const typography = useSurfaceTypography(textStyles);
  const link = (page: 'terms' | 'privacy') => (
    <Text
      role="link"
      aria-label={text(`a11y.${page}`)}
      onPress={() => openLegalPage(page)}
      style={typography.link}
    >
      {text(`legal.${page}`)}
    </Text>
  );

  return (
    <DynamicText style={typography.line}>
      {text('legal.prefix')}
      {link('terms')}
      {text('legal.between')}
      {link('privacy')}
      {text('legal.suffix')}
    </DynamicText>
  );
}

const textStyles = {
  line: { fontSize: 12.5, lineHeight: 19, textAlign: 'center', color: night.faintInk },
  link: { fontSize: 12.5, color: night.quietInk, textDecorationLine: 'underline' },
} as const;
