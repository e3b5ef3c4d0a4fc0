/*
 * Nigerian Pidgin messages for failed uploads, camera trouble and refused API requests. The upload
 * group mostly pairs a title with a message under a shared prefix, while the camera and api groups
 * hold single sentences. Everything is a plain string, so variable parts are named tokens that
 * must be filled in after the text is picked.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * Keep {maximum}, {file} and {formats} exactly as spelled, since they are literal text at this
 * point and not template expressions. {file} touches the word before it, as in "MB{file}.", so any
 * space or punctuation ahead of a file name has to come with the inserted value; with an empty
 * value, "{maximum} MB{file}." and 5 reads "5 MB.". The unit MB is fixed in the sentence, so
 * {maximum} must already be a number of megabytes.
 */
export default {
  upload: {
    signInExpiredTitle: 'Sign-in don expire',
    signInExpiredMessage: 'Abeg sign in again make you fit upload files.',
    rateLimitedTitle: 'The uploads too many',
    rateLimitedMessage: 'Wait some seconds and try again.',
    svgTooLargeTitle: 'SVG too big',
    svgTooLargeMessage: 'SVG no suppose reach {maximum} MB{file}.',
    tooLargeTitle: 'File too big',
    tooLargeMessage: 'File no fit pass {maximum} MB{file}. Try compress am or cut am first.',
    unsupportedTitle: 'We no support this kind file',
    unsupportedMessage: 'We never dey accept the format of that file{file}. Try {formats}.',
    svgUnreadableTitle: 'We no fit read the SVG',
    invalidSvgMessage:
      'That file resemble SVG, but wetin dey inside no correct{file}. Export am again or use PNG.',
    unreadableSvgMessage: 'We no fit open the SVG{file}. Export am again or use PNG.',
    corruptedTitle: 'E be like say the file don spoil',
    corruptedMessage: 'Wetin dey inside the file no match the extension{file}. Export am or save am again.',
    incompleteTitle: 'Upload no complete',
    incompleteMessage: 'We receive the file but we no get confirmation URL. Abeg try again.',
    noConnectionTitle: 'Connection no dey',
    noConnectionMessage: 'Check your internet connection, then try am again.',
    failedTitle: 'Upload no work',
    serverFailureMessage: 'Something spoil for our side. Abeg wait small and try again.',
    retryMessage: 'Abeg try again. If e still dey happen, restart the app.',
  },
  camera: {
    frameFailed: 'We no fit process one camera frame.',
    unavailable: 'The camera no dey available.',
    mountFailed: 'The camera no fit start.',
  },
  api: {
    sessionExpired: 'Your session don expire. Abeg sign in again.',
    permissionDenied:
      'You no get permission to do this one. If your organization just change policy, ask your admin.',
    rateLimited: 'The requests too many. Abeg wait small and try again.',
    serverFailure: 'Something spoil for our side. Abeg try again.',
    requestFailed: 'We no fit complete the request. Abeg try again.',
    enterprisePolicyBlocked: 'Your organization policy no allow this action.',
    ssoRequired: 'Your organization want single sign-on. Abeg use SSO sign in again.',
    publicSharingBlocked: 'Your organization no allow public sharing.',
    unlistedSharingBlocked: 'Your organization no allow unlisted sharing.',
    tenantRateLimited: 'Your organization don reach the request limit. Abeg try again later.',
  },
} satisfies UploadMediaCopy;
