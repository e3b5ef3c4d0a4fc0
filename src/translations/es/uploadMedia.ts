/*
 * Collects the Spanish messages for failed uploads, camera problems and rejected API requests in
 * three nested groups. Upload entries mostly come as a title with a matching message, so a change
 * to one usually concerns the other. All values are plain strings; the ones with markers still
 * need their values filled in before display.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * Markers here use single braces, {maximum}, {file} and {formats}, not the double braces of the
 * sentence-keyed dictionaries, and must keep that form. {file} sits directly against the word
 * before it, so its replacement has to bring its own leading space or punctuation, and an empty
 * replacement leaves a correct sentence. The unit MB is part of the text, so {maximum} is expected
 * as a bare number of megabytes: 10 gives 'hasta 10 MB'.
 */
export default {
  upload: {
    signInExpiredTitle: 'La sesión ha caducado',
    signInExpiredMessage: 'Vuelve a iniciar sesión para subir archivos.',
    rateLimitedTitle: 'Demasiadas subidas',
    rateLimitedMessage: 'Espera unos segundos e inténtalo de nuevo.',
    svgTooLargeTitle: 'SVG demasiado grande',
    svgTooLargeMessage: 'Los SVG deben ocupar menos de {maximum} MB{file}.',
    tooLargeTitle: 'Archivo demasiado grande',
    tooLargeMessage:
      'Los archivos pueden ocupar hasta {maximum} MB{file}. Prueba a comprimirlo o recortarlo antes.',
    unsupportedTitle: 'Tipo de archivo no compatible',
    unsupportedMessage: 'Aún no aceptamos el formato de ese archivo{file}. Prueba con {formats}.',
    svgUnreadableTitle: 'No se pudo leer el SVG',
    invalidSvgMessage:
      'Ese archivo parece un SVG, pero su contenido no es válido{file}. Vuelve a exportarlo o usa un PNG.',
    unreadableSvgMessage: 'No pudimos abrir el SVG{file}. Vuelve a exportarlo o usa un PNG.',
    corruptedTitle: 'El archivo parece dañado',
    corruptedMessage:
      'El contenido del archivo no coincide con su extensión{file}. Vuelve a exportarlo o guardarlo.',
    incompleteTitle: 'Subida incompleta',
    incompleteMessage: 'Recibimos el archivo, pero no una URL de confirmación. Inténtalo de nuevo.',
    noConnectionTitle: 'Sin conexión',
    noConnectionMessage: 'Revisa tu conexión a internet e inténtalo de nuevo.',
    failedTitle: 'No se pudo subir',
    serverFailureMessage: 'Algo falló por nuestra parte. Inténtalo de nuevo en un momento.',
    retryMessage: 'Inténtalo de nuevo. Si sigue ocurriendo, reinicia la app.',
  },
  camera: {
    frameFailed: 'No se pudo procesar un fotograma de la cámara.',
    unavailable: 'La cámara no está disponible.',
    mountFailed: 'No se pudo iniciar la cámara.',
  },
  api: {
    sessionExpired: 'Tu sesión ha caducado. Vuelve a iniciar sesión.',
    permissionDenied:
      'No tienes permiso para realizar esta acción. Si tu organización ha cambiado sus políticas hace poco, consulta a tu administrador.',
    rateLimited: 'Demasiadas solicitudes. Espera un momento e inténtalo de nuevo.',
    serverFailure: 'Algo falló por nuestra parte. Inténtalo de nuevo.',
    requestFailed: 'No se pudo completar la solicitud. Inténtalo de nuevo.',
    enterprisePolicyBlocked: 'La política de tu organización no permite esta acción.',
    ssoRequired: 'Tu organización exige el inicio de sesión único. Vuelve a entrar con SSO.',
    publicSharingBlocked: 'Tu organización no permite compartir públicamente.',
    unlistedSharingBlocked: 'Tu organización no permite compartir mediante enlace.',
    tenantRateLimited: 'Tu organización ha alcanzado su límite de solicitudes. Inténtalo más tarde.',
  },
} satisfies UploadMediaCopy;
