/*
 * Holds the wording for failed uploads and failed API requests in one table. The `upload` group
 * has titles and longer messages, and the `api` group has single sentences without a title. Slots
 * such as `{maximum}`, `{file}` and `{formats}` are plain text here, so they have to be replaced
 * before a message is shown. With a limit of 5 and a file named a.svg, the message for a large SVG
 * becomes "SVGs must be under 5 MB (a.svg)."
 */
import { defineCopy } from './copy';

/**
 * `{file}` stands directly after the word before it, because the inserted text brings its own
 * space. With a space in front of the slot, a named file would follow two spaces, and an empty
 * slot would leave a space before the full stop.
 */
export const getUploadMediaCopy = defineCopy('uploadMedia', {
  upload: {
    signInExpiredTitle: 'Sign-in expired',
    signInExpiredMessage: 'Please sign in again to upload files.',
    rateLimitedTitle: 'Too many uploads',
    rateLimitedMessage: 'Wait a few seconds and try again.',
    // `{file}` is empty, or a space and the file's name in parentheses.
    svgTooLargeTitle: 'SVG too large',
    svgTooLargeMessage: 'SVGs must be under {maximum} MB{file}.',
    tooLargeTitle: 'File too large',
    tooLargeMessage: 'Files can be up to {maximum} MB{file}. Try compressing or trimming it first.',
    unsupportedTitle: 'Unsupported file type',
    unsupportedMessage: 'That file{file} is not a format we accept yet. Try {formats}.',
    heicMessage: 'HEIC photos can’t be read here. Please choose a JPG or PNG.',
    svgUnreadableTitle: "SVG couldn't be read",
    invalidSvgMessage:
      'That file looks like an SVG, but its contents are invalid{file}. Export it again or use a PNG.',
    unreadableSvgMessage: "We couldn't open the SVG{file}. Export it again or use a PNG.",
    corruptedTitle: 'File looks corrupted',
    corruptedMessage: 'The file contents do not match its extension{file}. Export or save it again.',
    incompleteTitle: 'Upload incomplete',
    incompleteMessage: 'We received the file but did not get a confirmation URL. Please try again.',
    changedTitle: 'This file has changed',
    changedMessage: 'Add it again{file}.',
    noConnectionTitle: 'No connection',
    noConnectionMessage: 'Check your internet connection and try again.',
    failedTitle: 'Upload failed',
    serverFailureMessage: 'Something went wrong on our end. Please try again in a moment.',
    retryMessage: 'Please try again. If this keeps happening, restart the app.',
  },
  api: {
    sessionExpired: 'Your session has expired. Please sign in again.',
    permissionDenied:
      'You do not have permission to perform this action. If your organization recently changed policies, ask your admin.',
    rateLimited: 'Too many requests. Please wait a moment and try again.',
    serverFailure: 'Something went wrong on our end. Please try again.',
    requestFailed: 'The request could not be completed. Please try again.',
    enterprisePolicyBlocked: "Your organization's policy does not allow this action.",
    ssoRequired: 'Your organization requires single sign-on. Please sign in again with SSO.',
    publicSharingBlocked: 'Your organization does not allow public sharing.',
    unlistedSharingBlocked: 'Your organization does not allow unlisted sharing.',
    tenantRateLimited: 'Your organization has reached its request limit. Please try again later.',
  },
});

/**
 * Derived from the getter, so that adding or renaming a text above changes this type too, and code
 * that uses a removed text no longer compiles.
 */
export type UploadMediaCopy = ReturnType<typeof getUploadMediaCopy>;
