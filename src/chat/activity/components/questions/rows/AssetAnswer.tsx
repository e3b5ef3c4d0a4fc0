/*
 * Offers the chat's files that suit a question as tiles or pills, and stores the choice in the
 * card's draft. The files pass two filters, one for what the question accepts and one for what may
 * be loaded. A press goes through `toggle`, which works out the new list and gives it to
 * `control.setFiles`; the selection marks are then read back from the draft. Files are told apart
 * by their URL throughout.
 */
import Check from 'lucide-react-native/icons/check';
import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { accepts, fileLimit } from '@/chat/activity/data/questions/fileAnswers';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { PrivateImage } from '@/media/components/PrivateImage';
import { usePrivateImages } from '@/media/components/usePrivateImages';
import { MayLoadMedia } from '@/services/links/useProtectedMedia';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { useQuestionCard } from '../CardContext';
import { SmallText, WrapRow } from '../cardParts';
import type { AnswerProps } from './answerProps';
import { OptionPill } from './Options';

/** Lets the user choose among the files that are already in the chat. */
export function AssetAnswer({ question, disabled }: AnswerProps) {
  const { colors } = useTheme();
  const t = useIosUiCopy(questionTexts);
  const { control, draft, assets, chatId } = useQuestionCard();
  const images = usePrivateImages(chatId);
  // Pictures that wait for a press can't be chosen: in the user's message, they would load at once.
  const mayLoad = use(MayLoadMedia);
  const chosen = draft.files[question.id] ?? [];
  // Each file is copied with a name filled in where it was missing or empty. The copy is also what
  // `toggle` puts in the answer, so the stored file carries the label that the user saw.
  const candidates = assets
    .filter((file) => accepts(question, file) && mayLoad(file.url))
    .map((file) => ({ ...file, name: file.name || t('Attachment') }));
  // This return has to stay below the hooks, so that they run in the same order whether or not
  // there are files.
  if (candidates.length === 0) return <SmallText>{t('Nothing in this chat to pick from yet.')}</SmallText>;

  function toggle(file: MessageAttachment) {
    const others = chosen.filter(({ url }) => url !== file.url);
    // With multiple choice, the cut at the limit drops the newest file: if the limit is 3 and 3
    // are chosen, a fourth press changes nothing. With single choice, the new file replaces the
    // old one.
    const added = question.multiple ? [...chosen, file].slice(0, fileLimit(question)) : [file];
    // If removing the pressed URL made the list shorter, the file was chosen before and the press
    // takes it away. Otherwise the press adds it.
    const wasChosen = others.length < chosen.length;
    control.setFiles(question, wasChosen ? others : added);
  }

  return (
    <WrapRow>
      {candidates.map((file) => {
        const selected = chosen.some(({ url }) => url === file.url);
        const choice = { selected, disabled, onPress: () => toggle(file) };
        if (file.type !== 'image') return <OptionPill key={file.url} label={file.name} {...choice} />;
        return (
          <Pressable
            key={file.url}
            accessibilityLabel={file.name}
            {...choice}
            style={[styles.tile, { borderColor: selected ? colors.primary : 'transparent' }]}
          >
            <PrivateImage images={images} url={file.url} fit="cover" style={styles.picture} />
            {selected && (
              <View style={[styles.badge, { backgroundColor: colors.primary }]}>
                <Check size={12} color={colors.primaryForeground} />
              </View>
            )}
          </Pressable>
        );
      })}
    </WrapRow>
  );
}

const styles = StyleSheet.create({
  tile: { padding: 2, borderRadius: 14, borderWidth: 2 },
  picture: { width: 72, height: 72, borderRadius: 10, overflow: 'hidden' },
  badge: { position: 'absolute', top: 6, end: 6, padding: 3, borderRadius: 9 },
});
