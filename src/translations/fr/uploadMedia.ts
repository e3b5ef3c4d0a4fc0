/*
 * French wording for uploads, the camera and failed API requests. Upload problems mostly come as a
 * short title with a longer message that says what to do next, and some messages contain slots to
 * be filled in later. The API part separates an expired session, missing permission, request
 * limits and rules set by the user's organisation.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * Slots here use single braces, unlike the double braces in other translations, and their names
 * must stay as written. {file} follows the previous word without a space, so its replacement has
 * to bring its own leading space or be empty: "moins de {maximum} Mo{file}." with 10 and no file
 * text becomes "moins de 10 Mo." The unit "Mo" is already in the sentence, so {maximum} is a bare
 * number of megabytes.
 */
export default {
  upload: {
    signInExpiredTitle: 'Connexion expirée',
    signInExpiredMessage: 'Reconnectez-vous pour importer des fichiers.',
    rateLimitedTitle: 'Trop d’importations',
    rateLimitedMessage: 'Patientez quelques secondes, puis réessayez.',
    svgTooLargeTitle: 'SVG trop volumineux',
    svgTooLargeMessage: 'Les SVG doivent faire moins de {maximum} Mo{file}.',
    tooLargeTitle: 'Fichier trop volumineux',
    tooLargeMessage:
      'Un fichier peut faire jusqu’à {maximum} Mo{file}. Essayez d’abord de le compresser ou de le raccourcir.',
    unsupportedTitle: 'Type de fichier non pris en charge',
    unsupportedMessage: 'Nous n’acceptons pas encore le format de ce fichier{file}. Essayez {formats}.',
    svgUnreadableTitle: 'Impossible de lire le SVG',
    invalidSvgMessage:
      'Ce fichier ressemble à un SVG, mais son contenu n’est pas valide{file}. Exportez-le à nouveau ou utilisez un PNG.',
    unreadableSvgMessage: 'Impossible d’ouvrir le SVG{file}. Exportez-le à nouveau ou utilisez un PNG.',
    corruptedTitle: 'Le fichier semble endommagé',
    corruptedMessage:
      'Le contenu du fichier ne correspond pas à son extension{file}. Exportez-le ou enregistrez-le à nouveau.',
    incompleteTitle: 'Importation incomplète',
    incompleteMessage: 'Nous avons reçu le fichier, mais pas d’URL de confirmation. Veuillez réessayer.',
    noConnectionTitle: 'Aucune connexion',
    noConnectionMessage: 'Vérifiez votre connexion Internet et réessayez.',
    failedTitle: 'Échec de l’importation',
    serverFailureMessage: 'Un problème est survenu de notre côté. Réessayez dans un instant.',
    retryMessage: 'Veuillez réessayer. Si le problème persiste, redémarrez l’appli.',
  },
  camera: {
    frameFailed: 'Une image de la caméra n’a pas pu être traitée.',
    unavailable: 'La caméra est indisponible.',
    mountFailed: 'Impossible de démarrer la caméra.',
  },
  api: {
    sessionExpired: 'Votre session a expiré. Veuillez vous reconnecter.',
    permissionDenied:
      'Vous n’avez pas l’autorisation d’effectuer cette action. Si votre organisation a récemment modifié ses règles, contactez votre administrateur.',
    rateLimited: 'Trop de requêtes. Patientez un instant, puis réessayez.',
    serverFailure: 'Un problème est survenu de notre côté. Veuillez réessayer.',
    requestFailed: 'La requête n’a pas abouti. Veuillez réessayer.',
    enterprisePolicyBlocked: 'La politique de votre organisation n’autorise pas cette action.',
    ssoRequired: 'Votre organisation exige l’authentification unique. Reconnectez-vous avec le SSO.',
    publicSharingBlocked: 'Votre organisation n’autorise pas le partage public.',
    unlistedSharingBlocked: 'Votre organisation n’autorise pas le partage non répertorié.',
    tenantRateLimited: 'Votre organisation a atteint sa limite de requêtes. Réessayez plus tard.',
  },
} satisfies UploadMediaCopy;
