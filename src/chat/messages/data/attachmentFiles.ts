import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import {
  fetchHarnessProjectFile,
  fetchHarnessProjectListing,
  projectFromAttachments,
  projectPdfFiles,
} from '@/canvas/data/harnessProject';
import type { ChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { fetchResignedUrl, signedUrlExpiry } from '@/media/data/privateLinks';
import { downloadFile, shareFile } from '@/services/device/files/downloads';
import {
  isProtectedFileLink,
  type MediaSource,
  mediaDownloadSource,
  openOutside,
  shareProtectedFile,
} from '@/services/links/links';
import { getCurrentSession } from '@/services/session/session';
import {
  attachmentDocumentHandoff,
  attachmentIsPdf,
  attachmentIsProjectArchive,
  attachmentIsSpreadsheet,
  messageHasProjectArchive,
  resolvePdfDownloadUrl,
  safeDownloadFilename,
} from './attachmentKinds';
import { visibleSource } from './imageFiles';

/** How a downloaded attachment is named and passed to other apps. `uti` is its type on iOS. */
type Handoff = {
  mimeType: string;
  uti: string;
  /** Used if the attachment has no name. */
  fallbackName: string;
  nameIfInvalid: string;
  /** Added to a name that doesn't end with it. */
  extension?: string;
};

function handoffOf(attachment: MessageAttachment, { text }: ChatSecondaryCopy): Handoff | null {
  const document = { fallbackName: text('attachment.document'), nameIfInvalid: 'document.pdf' };
  if (attachment.type === 'image') return imageHandoff(attachment);
  if (attachmentIsPdf(attachment)) return { ...document, mimeType: 'application/pdf', uti: 'com.adobe.pdf' };
  if (attachmentIsProjectArchive(attachment)) {
    return {
      mimeType: 'application/zip',
      uti: 'public.zip-archive',
      fallbackName: 'archive.zip',
      nameIfInvalid: 'archive.zip',
      extension: '.zip',
    };
  }
  const documentHandoff = attachmentDocumentHandoff(attachment);
  if (documentHandoff) return { ...document, ...documentHandoff };
  if (!attachmentIsSpreadsheet(attachment)) return null;
  return {
    mimeType: 'text/csv',
    uti: 'public.comma-separated-values-text',
    fallbackName: 'export.csv',
    nameIfInvalid: 'export.csv',
    extension: '.csv',
  };
}

/** An image's name without a file extension needs one (`extension`), as `safeDownloadFilename` would add ".pdf". */
function imageHandoff({ name, mimeType }: MessageAttachment): Handoff {
  const type = mimeType || 'image/jpeg';
  const hasExtension = /\.[a-z\d]{1,8}$/i.test(safeDownloadFilename(name, 'image.jpg').replace(/\.pdf$/, ''));
  const extension = hasExtension
    ? undefined
    : `.${/^image\/(\w+)/.exec(type)?.[1]?.replace('jpeg', 'jpg') ?? 'jpg'}`;
  return {
    mimeType: type,
    uti: 'public.image',
    fallbackName: 'image.jpg',
    nameIfInvalid: 'image.jpg',
    extension,
  };
}

function downloadName(name: string, { fallbackName, nameIfInvalid, extension }: Handoff) {
  const base = safeDownloadFilename(name || fallbackName, nameIfInvalid);
  if (!extension || base.toLowerCase().endsWith(extension)) return base;
  // Replaces the ".pdf" that was added.
  return base.replace(/\.pdf$/i, '') + extension;
}

type ShareRequest = {
  chatId?: string | null;
  /** The fresh link with which the image was loaded, if its own has expired. */
  freshSource?: MediaSource | null;
  copy: ChatSecondaryCopy;
};

export async function shareAttachment(
  attachment: MessageAttachment,
  { chatId, freshSource, copy }: ShareRequest,
) {
  const handoff = handoffOf(attachment, copy);
  if (!handoff) throw new Error('This attachment is opened as a link');
  const source = freshSource
    ? await visibleSource({ url: attachment.url, source: freshSource })
    : await mediaDownloadSource(await renewLink(attachment.url, chatId));
  const name = downloadName(attachment.name, handoff);
  // The file stays in the cache, as the app that received it may read it later.
  const file = await downloadFile(source, name, { folder: String(Date.now()) });
  const isShared = await shareFile(file, {
    mimeType: attachment.mimeType || handoff.mimeType,
    uti: handoff.uti,
    title: attachment.name || name,
    // Images have a "Share" button. Many browsers save other files instead.
    isForOthers: attachment.type === 'image',
  });
  if (!isShared) throw new Error('This device shares no files');
}

async function renewLink(url: string, chatId?: string | null) {
  const accessToken = (await getCurrentSession())?.access_token;
  return resolvePdfDownloadUrl({ url, chatId, accessToken, resign: fetchResignedUrl });
}

export async function openAttachmentLink(url: string, chatId?: string | null) {
  // Browsers open a tab only directly on a press, so this waits only if the link has expired.
  const isExpired = (signedUrlExpiry(url) ?? Number.POSITIVE_INFINITY) < Date.now();
  const link = isExpired ? await renewLink(url, chatId) : url;
  const isOpened = await (isProtectedFileLink(link) ? shareProtectedFile(link) : openOutside(link));
  if (!isOpened) throw new Error('Nothing opens this attachment');
}

/** If a reply contains a project's archive, the user most likely wants the PDFs in it. */
export async function findProjectPdfs(
  chatId: string,
  attachments: MessageAttachment[],
  signal?: AbortSignal,
): Promise<MessageAttachment[]> {
  if (attachments.some(attachmentIsPdf) || !messageHasProjectArchive(attachments)) return [];
  const project = projectFromAttachments(chatId, attachments);
  // The attachments belong to several projects, or name an invalid one.
  if (project === 'unclear') return [];
  const listing = await fetchHarnessProjectListing(chatId, project === 'none' ? undefined : project.id);

  const found: MessageAttachment[] = [];
  for (const { path, name, mime, bytes } of listing ? projectPdfFiles(listing) : []) {
    if (signal?.aborted) break;
    const file = await fetchHarnessProjectFile(chatId, path, listing?.id);
    if (!file || !('url' in file)) continue;
    found.push({
      type: 'file',
      url: file.url,
      name,
      mimeType: mime || 'application/pdf',
      size: bytes || undefined,
    });
  }
  return found;
}
