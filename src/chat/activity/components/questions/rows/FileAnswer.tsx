/*
 * Shows the files given as an answer, each with a preview, a size and a button to remove it,
 * followed by an area for adding more. The list lives in the card's draft, under the question's
 * id; removing a file writes a shorter list through `control.setFiles`, and adding is left to
 * `control.pickFiles`. Nothing is kept in local state, so what is shown follows the draft.
 */
import Upload from 'lucide-react-native/icons/upload';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { fileLimit, formatAnsweredFileSize } from '@/chat/activity/data/questions/fileAnswers';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { PrivateImage } from '@/media/components/PrivateImage';
import { usePrivateImages } from '@/media/components/usePrivateImages';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useQuestionCard } from '../CardContext';
import { LinkButton, SmallText, useOptionBorderColor, WrapRow } from '../cardParts';
import type { AnswerProps } from './answerProps';

/**
 * Makes the short label for files that have no picture preview. It takes what follows the last
 * dot, at most four characters, in capitals: "notes.final.docx" gives "DOCX" and "page.xhtml"
 * gives "XHTM". Without a dot `lastIndexOf` returns -1, so the slice starts at 0 and the label is
 * the beginning of the name, such as "READ" for "readme".
 */
const extensionOf = (name: string) =>
  name
    .slice(name.lastIndexOf('.') + 1)
    .slice(0, 4)
    .toUpperCase();

/** Shows the uploaded files, and buttons to add more. */
export function FileAnswer({ question, disabled }: AnswerProps) {
  const { colors } = useTheme();
  const t = useIosUiCopy(questionTexts);
  const { control, draft, chatId } = useQuestionCard();
  const images = usePrivateImages(chatId);
  const outline = useOptionBorderColor();
  const { inOwnDigits } = useLocalization();
  // A question that has no files yet has no entry in the draft. The empty list lets the code below
  // map, count and filter without further checks.
  const files = draft.files[question.id] ?? [];

  // The remove button filters by URL and not by position, so it takes out the right file wherever
  // it stands in the list. The area for adding files disappears once the limit is reached: with a
  // limit of 3 it shows for 0 to 2 files, and comes back when one is removed. The photo link is
  // left out if the question accepts only documents; the second argument of `pickFiles` is true
  // for that link and false for the device link.
  return (
    <View style={styles.answer}>
      {files.map(({ url, name, type, size }) => (
        <View key={url} style={[styles.chip, { borderColor: colors.border }]}>
          <View style={[styles.badge, { backgroundColor: colors.accentSoft }]}>
            {type === 'image' ? (
              <PrivateImage images={images} url={url} fit="cover" style={StyleSheet.absoluteFill} />
            ) : (
              <Text size={9} weight="bold" scaled={false} allowFontScaling={false}>
                {extensionOf(name)}
              </Text>
            )}
          </View>
          <Text numberOfLines={1} size={14} style={styles.name}>
            {name}
          </Text>
          <SmallText size={12}>{inOwnDigits(formatAnsweredFileSize(size))}</SmallText>
          <IconButton
            icon={X}
            label={t('Remove {{value0}}', { value0: name })}
            removesItem
            size={30}
            iconSize={16}
            color="mutedForeground"
            disabled={disabled}
            onPress={() =>
              control.setFiles(
                question,
                files.filter((file) => file.url !== url),
              )
            }
          />
        </View>
      ))}
      {files.length < fileLimit(question) && (
        <View style={[styles.zone, { borderColor: outline }]}>
          <Icon source={Upload} size={18} color="mutedForeground" />
          <WrapRow style={styles.links}>
            <LinkButton
              label={t('choose from your device')}
              disabled={disabled}
              onPress={() => control.pickFiles(question, false)}
            />
            {question.accept !== 'document' && (
              <LinkButton
                label={t('Choose a photo')}
                disabled={disabled}
                onPress={() => control.pickFiles(question, true)}
              />
            )}
          </WrapRow>
        </View>
      )}
    </View>
  );
}

/**
 * The badge is a circle, as its radius is half of its width and height. Its hidden overflow is
 * needed to clip the picture, which fills the badge completely, to that shape.
 */
const styles = StyleSheet.create({
  answer: { gap: 8 },
  chip: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 5, borderRadius: 22, borderWidth: 1 },
  badge: {
    width: 32,
    height: 32,
    borderRadius: 16,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: { flex: 1 },
  zone: {
    alignItems: 'center',
    gap: 2,
    padding: 12,
    paddingBottom: 6,
    borderRadius: 12,
    borderWidth: 1,
    borderStyle: 'dashed',
  },
  links: { justifyContent: 'center', columnGap: 16 },
});
