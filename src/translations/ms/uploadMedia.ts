/*
 * Holds the Malay messages for media uploads, the camera and API failures, in one nested object
 * with a group for each. Most upload entries come in title and message pairs, so a failure can be
 * shown as a short heading with advice below it. The strings are plain data: tokens such as
 * {maximum}, {file} and {formats} are still unfilled here and must keep their exact spelling.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * No space stands before {file}, so the text put there has to bring its own separator. With 5 for
 * {maximum} and nothing for {file}, the size message reads "kurang daripada 5 MB." and stays a
 * whole sentence. Similar failures are kept apart because the advice differs: an invalid SVG was
 * recognised but has bad content, while a corrupted file does not match its name's extension.
 * Under api, rateLimited speaks of too many requests, tenantRateLimited of the organisation's
 * limit.
 */
export default {
  upload: {
    signInExpiredTitle: 'Log masuk tamat tempoh',
    signInExpiredMessage: 'Sila log masuk semula untuk memuat naik fail.',
    rateLimitedTitle: 'Terlalu banyak muat naik',
    rateLimitedMessage: 'Tunggu beberapa saat dan cuba lagi.',
    svgTooLargeTitle: 'SVG terlalu besar',
    svgTooLargeMessage: 'SVG mestilah kurang daripada {maximum} MB{file}.',
    tooLargeTitle: 'Fail terlalu besar',
    tooLargeMessage: 'Saiz fail terhad kepada {maximum} MB{file}. Cuba mampatkan atau pendekkannya dahulu.',
    unsupportedTitle: 'Jenis fail tidak disokong',
    unsupportedMessage: 'Format fail itu{file} belum kami terima. Cuba {formats}.',
    svgUnreadableTitle: 'SVG tidak dapat dibaca',
    invalidSvgMessage:
      'Fail itu kelihatan seperti SVG, tetapi kandungannya tidak sah{file}. Eksport semula atau gunakan PNG.',
    unreadableSvgMessage: 'Kami tidak dapat membuka SVG itu{file}. Eksport semula atau gunakan PNG.',
    corruptedTitle: 'Fail nampaknya rosak',
    corruptedMessage:
      'Kandungan fail tidak sepadan dengan sambungan namanya{file}. Eksport atau simpan semula.',
    incompleteTitle: 'Muat naik tidak lengkap',
    incompleteMessage: 'Kami menerima fail tetapi tidak mendapat URL pengesahan. Sila cuba lagi.',
    noConnectionTitle: 'Tiada sambungan',
    noConnectionMessage: 'Semak sambungan Internet anda dan cuba lagi.',
    failedTitle: 'Muat naik gagal',
    serverFailureMessage: 'Berlaku masalah di pihak kami. Sila cuba sebentar lagi.',
    retryMessage: 'Sila cuba lagi. Jika ini berterusan, mulakan semula aplikasi.',
  },
  camera: {
    frameFailed: 'Satu bingkai kamera tidak dapat diproses.',
    unavailable: 'Kamera tidak tersedia.',
    mountFailed: 'Kamera tidak dapat dimulakan.',
  },
  api: {
    sessionExpired: 'Sesi anda telah tamat tempoh. Sila log masuk semula.',
    permissionDenied:
      'Anda tiada kebenaran untuk melakukan tindakan ini. Jika organisasi anda baru menukar dasar, tanya pentadbir anda.',
    rateLimited: 'Terlalu banyak permintaan. Sila tunggu sebentar dan cuba lagi.',
    serverFailure: 'Berlaku masalah di pihak kami. Sila cuba lagi.',
    requestFailed: 'Permintaan tidak dapat diselesaikan. Sila cuba lagi.',
    enterprisePolicyBlocked: 'Dasar organisasi anda tidak membenarkan tindakan ini.',
    ssoRequired: 'Organisasi anda mewajibkan log masuk tunggal. Sila log masuk semula dengan SSO.',
    publicSharingBlocked: 'Organisasi anda tidak membenarkan perkongsian awam.',
    unlistedSharingBlocked: 'Organisasi anda tidak membenarkan perkongsian tidak tersenarai.',
    tenantRateLimited: 'Organisasi anda telah mencapai had permintaan. Sila cuba lagi kemudian.',
  },
} satisfies UploadMediaCopy;
