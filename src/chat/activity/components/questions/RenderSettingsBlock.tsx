/*
 * Lists the image settings picked in the card and lets the user keep them through
 * `control.saveSettings`. The `settings` state from the card drives the rest: "saving" changes the
 * label and disables the button, and "saved" adds a message that is announced as an alert.
 */
import { StyleSheet } from 'react-native';
import { chosenSettings } from '@/chat/activity/data/questions/renderSettings';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useQuestionCard } from './CardContext';
import { LinkButton, ShadedBox, SmallText } from './cardParts';

/** Offers to save the selected image settings, such as the quality, for future images. */
export function RenderSettingsBlock() {
  const t = useIosUiCopy(questionTexts);
  const { control, questions, layout, settings } = useQuestionCard();
  // The default steps in only when a setting's value is undefined, and marks it as a custom choice
  // that isn't saved. Two settings with the keys a and b, the second without a value, become "a: x
  // · b: custom — not saved". With no settings the text is empty and its line is left out.
  const chosen = chosenSettings(questions, layout.answersView)
    .map(({ key, value = t('custom — not saved') }) => `${key}: ${value}`)
    .join(' · ');

  return (
    <ShadedBox style={styles.block}>
      <SmallText>{t('These choices apply to this image.')}</SmallText>
      <LinkButton
        label={t(settings === 'saving' ? 'Saving…' : 'Save render settings for future images')}
        disabled={settings === 'saving'}
        onPress={control.saveSettings}
      />
      {chosen ? <SmallText size={12}>{chosen}</SmallText> : null}
      {settings === 'saved' && (
        <SmallText role="alert" color="foreground">
          {t(
            'Saved quality, resolution and format selections where supported. Other choices apply only to this image.',
          )}
        </SmallText>
      )}
    </ShadedBox>
  );
}

const styles = StyleSheet.create({ block: { alignItems: 'flex-start', gap: 2 } });
