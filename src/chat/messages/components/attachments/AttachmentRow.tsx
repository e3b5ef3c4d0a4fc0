import Download from 'lucide-react-native/icons/download';
import ExternalLink from 'lucide-react-native/icons/external-link';
import FileText from 'lucide-react-native/icons/file-text';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import {
  attachmentIsPdf,
  attachmentTypeLabel,
  attachmentUsesFileHandoff,
} from '@/chat/messages/data/attachmentKinds';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { FileRow } from './FileRow';

type AttachmentRowProps = {
  attachment: MessageAttachment;
  isUser: boolean;
  isBusy: boolean;
  onPress: () => void;
};

export function AttachmentRow({ attachment, ...row }: AttachmentRowProps) {
  const { name, size } = attachment;
  const copy = useCopy(getChatSecondaryCopy);
  const type = attachmentTypeLabel(attachment, copy.text('attachment.file'));
  return (
    <FileRow
      {...row}
      icon={FileText}
      name={name || copy.text('attachment.document')}
      label={name || copy.text(attachmentIsPdf(attachment) ? 'attachment.document' : 'attachment.file')}
      details={size ? `${type} · ${copy.formatFileSize(size)}` : type}
      endIcon={attachmentUsesFileHandoff(attachment) ? Download : ExternalLink}
    />
  );
}
