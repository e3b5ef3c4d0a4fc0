/*
 * Attaches files to one interview answer and lists those already attached. A press opens the
 * document picker, cuts the pick to the free places, uploads it and appends the results to the
 * draft. The draft belongs to the parent, with `isUploading` in it, and changes go out through
 * `onChange`. Errors from the picker and from the upload both end in `showFailure`.
 */
import FileText from 'lucide-react-native/icons/file-text';
import ImageIcon from 'lucide-react-native/icons/image';
import Paperclip from 'lucide-react-native/icons/paperclip';
import X from 'lucide-react-native/icons/x';
import { View } from 'react-native';
import { uploadAttachments } from '@/attachments/data/uploadAttachments';
import { getUploadErrorAlert } from '@/attachments/data/uploadErrorAlert';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { shownLocale } from '@/i18n/shownLocale';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import {
  type AnswerDraft,
  PLAN_INTERVIEW_MAX_ANSWER_FILES,
  PLAN_INTERVIEW_MAX_TOTAL_FILES,
  prettyBytes,
} from '@/plans/data/questions/answerDrafts';
import { showAlert } from '@/services/alerts';
import { pickDocuments } from '@/services/device/files/pickers';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { usePlanText } from '../planLook';
import { layout, TintButton } from '../planParts';

type InterviewFileInputProps = {
  draft: AnswerDraft;
  /** How many more files this answer can have. */
  maxNewFiles: number;
  chatId: string | null;
  /**
   * Turns off attaching and removing. A running upload by itself just marks the attach button as
   * busy.
   */
  disabled: boolean;
  /**
   * Takes a function from the current draft to the fields that change. The draft can change during
   * an upload, so the one that `attach` started with may be outdated by its end.
   */
  onChange: (next: (draft: AnswerDraft) => Partial<AnswerDraft>) => void;
};

/**
 * The general type for binary data, used if a file's type isn't known.
 */
const ANY_TYPE = 'application/octet-stream';

export function InterviewFileInput({
  draft,
  maxNewFiles,
  chatId,
  disabled,
  onChange,
}: InterviewFileInputProps) {
  const { files, isUploading = false } = draft;
  const text = usePlanText();
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const { inOwnDigits } = useLocalization();

  // Leaves errors to the button's `onPress`, which shows them and then clears `isUploading`,
  // whether the upload worked, failed or wasn't started.
  async function attach() {
    const picked = await pickDocuments({ multiple: true });
    if (picked.length === 0) return;
    // Keeps the first files of the pick: with room for 2 and 5 picked, 2 are uploaded and an alert
    // at the end explains the limits. `||` also replaces an empty type, which `??` would keep.
    // `maxNewFiles` must not be negative, since `slice` would then count from the end.
    const accepted = picked
      .slice(0, maxNewFiles)
      .map((file) => ({ ...file, mimeType: file.mimeType || ANY_TYPE }));
    // Comes after the check for an empty pick, so closing the picker doesn't show an upload.
    onChange(() => ({ isUploading: true }));
    const uploaded = await uploadAttachments(accepted, chatId ?? undefined);
    // Keeps the files that got a `url`, which also serves as the key of their row.
    const added = uploaded
      .filter(({ url }) => url)
      .map((file) => ({
        ...file,
        name: file.name || text('Attachment'),
        mimeType: file.mimeType || ANY_TYPE,
      }));
    // Appends to the files of the current draft, not to `files` from the render. That way, a file
    // removed during the upload doesn't come back.
    onChange((current) => ({ files: [...current.files, ...added] }));
    // Equal lengths mean that the limit cut nothing. The comparison is with `accepted`, not
    // `added`, so a file without a `url` doesn't bring up this alert.
    if (accepted.length === picked.length) return;
    // Names both limits, because `maxNewFiles` doesn't tell which of them was reached.
    const limits = { p0: PLAN_INTERVIEW_MAX_ANSWER_FILES, p1: PLAN_INTERVIEW_MAX_TOTAL_FILES };
    showAlert(
      text("Some files weren't attached"),
      text('You can attach {{p0}} files per question and {{p1}} in total.', limits),
    );
  }

  return (
    <>
      {files.map((file) => (
        <Row key={file.url} gap={8}>
          <Icon source={file.type === 'image' ? ImageIcon : FileText} size={16} color="mutedForeground" />
          <View style={layout.fill}>
            <SecondaryText color="foreground" numberOfLines={1}>
              {file.name}
            </SecondaryText>
            <SecondaryText size={11}>
              {[inOwnDigits(prettyBytes(file.size)), text('attached')].filter(Boolean).join(' · ')}
            </SecondaryText>
          </View>
          <IconButton
            icon={X}
            label={text('Remove {{p0}}', { p0: file.name })}
            removesItem
            size={28}
            iconSize={14}
            color="mutedForeground"
            haptic="selection"
            disabled={disabled}
            onPress={() =>
              onChange((current) => ({ files: current.files.filter((other) => other !== file) }))
            }
          />
        </Row>
      ))}
      <Row gap={8}>
        <TintButton
          icon={Paperclip}
          label={text(isUploading ? 'Uploading…' : 'Attach a file')}
          accessibilityLabel={labels.chat.attachFileToAnswer}
          haptic="lightImpact"
          busy={isUploading}
          disabled={disabled || maxNewFiles === 0}
          onPress={() =>
            attach()
              .catch(showFailure)
              .finally(() => onChange(() => ({ isUploading: false })))
          }
        />
        {files.length > 0 && (
          <SecondaryText size={11}>
            {text('{{p0}} of {{p1}}', { p0: files.length, p1: PLAN_INTERVIEW_MAX_ANSWER_FILES })}
          </SecondaryText>
        )}
      </Row>
    </>
  );
}

/**
 * Stands outside the component, where hooks can't be used, so it reads the language from
 * `shownLocale` at the moment of the failure.
 */
function showFailure(error: unknown) {
  const { title, message } = getUploadErrorAlert(error, undefined, shownLocale.snapshot());
  showAlert(title, message);
}
