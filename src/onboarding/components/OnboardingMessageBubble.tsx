/*
 * Draws one message of the onboarding conversation: the user's as plain text on a gradient, the
 * assistant's as Markdown below a brand label. `isUser` decides the colours, the side and the kind
 * of content. `onLayout` goes to the outer view, so the caller can measure the whole bubble.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { markdownStyles } from '@/markdown/components/markdownStyles';
import { StableMarkdown } from '@/markdown/components/StableMarkdown';
import { blockGap } from '@/markdown/data/blockGap';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { LogoIcon } from '@/ui/pictures/Logo';
import { Row } from '@/ui/Row';

type Props = Pick<ViewProps, 'onLayout'> & { content: string; isUser: boolean };

export function OnboardingMessageBubble({ content, isUser, onLayout }: Props) {
  const { primary, card, border } = useTheme().colors;
  const { isRtl } = useReadingDirection();
  const look = isUser
    ? [styles.user, backgroundGradient(`linear-gradient(135deg, ${primary}, ${withAlpha(primary, 0.78)})`)]
    : [styles.assistant, { backgroundColor: card, borderColor: border }];

  // The tail is the corner with a radius of 7 where the others have 22. In a left-to-right
  // language, a user's message compares true with false and gets `tailOnRight`, and the
  // assistant's gets `tailOnLeft`. In a right-to-left language, the two swap.
  return (
    <View
      onLayout={onLayout}
      style={[styles.bubble, look, isUser === isRtl ? styles.tailOnLeft : styles.tailOnRight]}
    >
      {isUser ? (
        <Text size={16} lineHeight={23} color="primaryForeground" align="start">
          {content}
        </Text>
      ) : (
        <>
          <BrandLabel />
          <Reply content={content} />
        </>
      )}
    </View>
  );
}

function Reply({ content }: { content: string }) {
  const { colors, fontFamily, fontScale } = useTheme();
  const reading = useReadingDirection();
  const usual = markdownStyles(colors, fontFamily, fontScale);
  // The text style of the reading direction is spread last, so it wins over the usual body style.
  // Building new objects leaves the usual styles unchanged.
  const aligned = { ...usual, body: { ...usual.body, ...reading.text } };
  return (
    <StableMarkdown look={{ styles: aligned, gapBetween: blockGap, components: {} }}>
      {content}
    </StableMarkdown>
  );
}

export function BrandLabel() {
  const { colors } = useTheme();
  return (
    <Row gap={6}>
      <LogoIcon size={14} color={colors.primary} />
      <Text size={12} weight="semiBold" color="primary">
        Marrowtide
      </Text>
    </Row>
  );
}

const styles = StyleSheet.create({
  bubble: { gap: 6, paddingHorizontal: 16, paddingVertical: 12, borderRadius: 22 },
  user: { alignSelf: 'flex-end', maxWidth: '80%' },
  assistant: { alignSelf: 'flex-start', maxWidth: '91%', borderWidth: StyleSheet.hairlineWidth },
  tailOnLeft: { borderBottomLeftRadius: 7 },
  tailOnRight: { borderBottomRightRadius: 7 },
});
