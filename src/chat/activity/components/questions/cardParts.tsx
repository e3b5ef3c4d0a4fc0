/*
 * Holds the building blocks that the question cards share: small texts, a wrapping row, a shaded
 * box, plain buttons and the footer. The buttons and the footer read the lock from
 * `useQuestionCard`, so callers pass only their own reasons for disabling something. The simpler
 * parts pass their props on to a base control, and the order of the spread decides whether a
 * caller can override a preset.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Text, type TextProps } from '@/ui/controls/Text';
import { useQuestionCard } from './CardContext';

/**
 * The props are spread last, so a caller can replace the size, line height or colour.
 */
export const SmallText = (props: TextProps) => (
  <Text size={13} lineHeight={18} color="mutedForeground" {...props} />
);

export const CardLabel = (props: TextProps) => <SmallText weight="semiBold" {...props} />;

/**
 * The caller's style comes after the shared one and wins where both set the same property, as the
 * footer does with its wider column gap.
 */
export const WrapRow = ({ style, ...view }: ViewProps) => <View {...view} style={[styles.wrap, style]} />;

/** The border colour of options. The theme's own is hardly visible on a dark card. */
export function useOptionBorderColor() {
  return withAlpha(useTheme().colors.foreground, 0.2);
}

/**
 * With a tint, the background is that colour at 10% opacity; without one it is the foreground
 * colour at 4%, which follows the theme.
 */
export function ShadedBox({ tint, style, ...view }: ViewProps & { tint?: string }) {
  const { colors } = useTheme();
  const backgroundColor = tint ? withAlpha(tint, 0.1) : withAlpha(colors.foreground, 0.04);
  return <View {...view} style={[styles.box, { backgroundColor }, style]} />;
}

/** A button without a background, disabled while the card is locked. */
export function TextButton({ disabled, ...button }: ButtonProps) {
  const { isLocked } = useQuestionCard();
  // `disabled` and `style` stand after the spread on purpose: a caller can't enable the button on
  // a locked card, and a style passed in has no effect. Variant, size, colour and weight come
  // before it and can be replaced.
  return (
    <Button
      variant="plain"
      size="small"
      color="mutedForeground"
      weight="medium"
      {...button}
      disabled={isLocked || disabled}
      style={styles.textButton}
    />
  );
}

export const LinkButton = (button: ButtonProps) => (
  <TextButton color="foreground" textStyle={styles.link} {...button} />
);

/**
 * `children` are the secondary actions in a row above the buttons, while `beforePrimary` sits in
 * the same row as the main button, just before it.
 */
type FooterProps = PropsWithChildren<{
  back?: { disabled: boolean; onPress: () => void };
  beforePrimary?: ReactNode;
  primary: { label: string; disabled: boolean; onPress: () => void };
}>;

/** Shows an error, secondary actions, and the buttons to go back and to continue. */
export function CardFooter({ back, beforePrimary, primary, children }: FooterProps) {
  const t = useIosUiCopy(questionTexts);
  const { errorText, phase, isLocked } = useQuestionCard();
  // The sending label stays after the phase has moved from "busy" to "sent", so the original label
  // doesn't return in between. Whether the button can be pressed depends on the lock and on
  // `primary.disabled`, not on this value.
  const isSending = phase === 'busy' || phase === 'sent';
  return (
    <View style={styles.footer}>
      {errorText ? (
        <SmallText role="alert" color="destructive">
          {errorText}
        </SmallText>
      ) : null}
      {children ? <WrapRow style={styles.lesser}>{children}</WrapRow> : null}
      <WrapRow style={styles.lesser}>
        {back && <TextButton icon={ArrowLeft} label={t('Back')} {...back} />}
        {beforePrimary}
        <Button
          pill
          label={isSending ? t('Sending…') : primary.label}
          trailingIcon={isSending ? null : ArrowRight}
          textSize={14}
          disabled={isLocked || primary.disabled}
          onPress={primary.onPress}
          style={styles.primary}
        />
      </WrapRow>
    </View>
  );
}

const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  box: { gap: 4, padding: 12, borderRadius: 12 },
  textButton: { paddingHorizontal: 0, maxWidth: '100%' },
  link: { textDecorationLine: 'underline' },
  footer: { gap: 10 },
  lesser: { columnGap: 16 },
  primary: { marginStart: 'auto', maxWidth: '100%' },
});
