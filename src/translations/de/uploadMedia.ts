/*
 * German messages for failed uploads, camera trouble and rejected API requests, grouped in that
 * order. Upload problems are split into titles and messages, while camera and API failures are one
 * string each. Some upload messages carry single-brace tokens such as {maximum}, {file} and
 * {formats}; they are plain strings here, so the code that displays them has to fill the tokens
 * in.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * Token names must keep their spelling, since nothing in this object replaces them. {file} sits
 * directly against the preceding word, so its replacement has to bring its own leading space or
 * punctuation. An empty replacement still leaves a complete sentence: with 5 for {maximum}, the
 * SVG limit reads 'SVGs müssen kleiner als 5 MB sein.' The unit is part of the text, so {maximum}
 * takes the bare number. invalidSvgMessage and unreadableSvgMessage have no titles of their own.
 */
export default {
  upload: {
    signInExpiredTitle: 'Anmeldung abgelaufen',
    signInExpiredMessage: 'Bitte melde dich erneut an, um Dateien hochzuladen.',
    rateLimitedTitle: 'Zu viele Uploads',
    rateLimitedMessage: 'Warte ein paar Sekunden und versuche es erneut.',
    svgTooLargeTitle: 'SVG zu groß',
    svgTooLargeMessage: 'SVGs müssen kleiner als {maximum} MB sein{file}.',
    tooLargeTitle: 'Datei zu groß',
    tooLargeMessage: 'Dateien dürfen bis zu {maximum} MB groß sein{file}. Komprimiere oder kürze sie zuerst.',
    unsupportedTitle: 'Dateityp nicht unterstützt',
    unsupportedMessage: 'Das Format dieser Datei{file} nehmen wir noch nicht an. Versuche es mit {formats}.',
    svgUnreadableTitle: 'SVG nicht lesbar',
    invalidSvgMessage:
      'Die Datei sieht aus wie ein SVG, aber ihr Inhalt ist ungültig{file}. Exportiere sie erneut oder verwende ein PNG.',
    unreadableSvgMessage:
      'Wir konnten das SVG nicht öffnen{file}. Exportiere es erneut oder verwende ein PNG.',
    corruptedTitle: 'Die Datei scheint beschädigt',
    corruptedMessage:
      'Der Inhalt der Datei passt nicht zu ihrer Endung{file}. Exportiere oder speichere sie erneut.',
    incompleteTitle: 'Hochladen unvollständig',
    incompleteMessage: 'Wir haben die Datei erhalten, aber keine Bestätigungs-URL. Bitte versuche es erneut.',
    noConnectionTitle: 'Keine Verbindung',
    noConnectionMessage: 'Prüfe deine Internetverbindung und versuche es erneut.',
    failedTitle: 'Hochladen fehlgeschlagen',
    serverFailureMessage: 'Bei uns ist etwas schiefgelaufen. Bitte versuche es gleich noch einmal.',
    retryMessage: 'Bitte versuche es erneut. Passiert das öfter, starte die App neu.',
  },
  camera: {
    frameFailed: 'Ein Kamerabild konnte nicht verarbeitet werden.',
    unavailable: 'Die Kamera ist nicht verfügbar.',
    mountFailed: 'Die Kamera konnte nicht gestartet werden.',
  },
  api: {
    sessionExpired: 'Deine Sitzung ist abgelaufen. Bitte melde dich erneut an.',
    permissionDenied:
      'Du hast keine Berechtigung für diese Aktion. Falls deine Organisation kürzlich ihre Richtlinien geändert hat, frag deine Administration.',
    rateLimited: 'Zu viele Anfragen. Bitte warte kurz und versuche es erneut.',
    serverFailure: 'Bei uns ist etwas schiefgelaufen. Bitte versuche es erneut.',
    requestFailed: 'Die Anfrage konnte nicht abgeschlossen werden. Bitte versuche es erneut.',
    enterprisePolicyBlocked: 'Die Richtlinie deiner Organisation erlaubt diese Aktion nicht.',
    ssoRequired: 'Deine Organisation verlangt Single Sign-on. Bitte melde dich erneut mit SSO an.',
    publicSharingBlocked: 'Deine Organisation erlaubt kein öffentliches Teilen.',
    unlistedSharingBlocked: 'Deine Organisation erlaubt das Teilen als „Nicht gelistet“ nicht.',
    tenantRateLimited: 'Deine Organisation hat ihr Anfragelimit erreicht. Bitte versuche es später erneut.',
  },
} satisfies UploadMediaCopy;
