/*
 * Indonesian messages for failed uploads, camera problems and rejected API requests. Upload
 * failures mostly come as a title and message pair, whereas camera and API failures are single
 * sentences. Variable parts use single-brace markers, unlike the double braces found in several
 * neighbouring translations.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * `{file}` directly follows the word before it, so its value has to bring its own leading space or
 * punctuation, and an empty value leaves the sentence intact. With `{maximum}` as 10 and `{file}`
 * as ' (a.svg)', `svgTooLargeMessage` reads 'SVG harus kurang dari 10 MB (a.svg).' Adding a space
 * before the marker would double it, or leave a gap before the full stop. Under `api`,
 * `rateLimited` concerns too many requests in general, while `tenantRateLimited` says the
 * organisation's limit is reached.
 */
export default {
  upload: {
    signInExpiredTitle: 'Sesi masuk berakhir',
    signInExpiredMessage: 'Silakan masuk lagi untuk mengunggah berkas.',
    rateLimitedTitle: 'Terlalu banyak unggahan',
    rateLimitedMessage: 'Tunggu beberapa detik lalu coba lagi.',
    svgTooLargeTitle: 'SVG terlalu besar',
    svgTooLargeMessage: 'SVG harus kurang dari {maximum} MB{file}.',
    tooLargeTitle: 'Berkas terlalu besar',
    tooLargeMessage: 'Ukuran berkas maksimal {maximum} MB{file}. Coba kompres atau pangkas dulu.',
    unsupportedTitle: 'Jenis berkas tidak didukung',
    unsupportedMessage: 'Format berkas itu{file} belum kami terima. Coba {formats}.',
    svgUnreadableTitle: 'SVG tidak terbaca',
    invalidSvgMessage:
      'Berkas itu tampak seperti SVG, tetapi isinya tidak valid{file}. Ekspor ulang atau gunakan PNG.',
    unreadableSvgMessage: 'Kami tidak dapat membuka SVG itu{file}. Ekspor ulang atau gunakan PNG.',
    corruptedTitle: 'Berkas tampaknya rusak',
    corruptedMessage: 'Isi berkas tidak sesuai dengan ekstensinya{file}. Ekspor atau simpan ulang.',
    incompleteTitle: 'Unggahan belum lengkap',
    incompleteMessage: 'Berkas sudah kami terima, tetapi URL konfirmasinya tidak. Silakan coba lagi.',
    noConnectionTitle: 'Tidak ada koneksi',
    noConnectionMessage: 'Periksa koneksi internet Anda lalu coba lagi.',
    failedTitle: 'Unggahan gagal',
    serverFailureMessage: 'Terjadi kesalahan di pihak kami. Coba sesaat lagi.',
    retryMessage: 'Silakan coba lagi. Jika terus terjadi, mulai ulang aplikasi.',
  },
  camera: {
    frameFailed: 'Satu bingkai kamera gagal diproses.',
    unavailable: 'Kamera tidak tersedia.',
    mountFailed: 'Kamera gagal dimulai.',
  },
  api: {
    sessionExpired: 'Sesi Anda telah berakhir. Silakan masuk lagi.',
    permissionDenied:
      'Anda tidak punya izin untuk tindakan ini. Jika organisasi Anda baru mengubah kebijakan, hubungi admin Anda.',
    rateLimited: 'Terlalu banyak permintaan. Tunggu sebentar lalu coba lagi.',
    serverFailure: 'Terjadi kesalahan di pihak kami. Silakan coba lagi.',
    requestFailed: 'Permintaan tidak dapat diselesaikan. Silakan coba lagi.',
    enterprisePolicyBlocked: 'Kebijakan organisasi Anda tidak mengizinkan tindakan ini.',
    ssoRequired: 'Organisasi Anda mewajibkan masuk tunggal. Silakan masuk lagi dengan SSO.',
    publicSharingBlocked: 'Organisasi Anda tidak mengizinkan berbagi publik.',
    unlistedSharingBlocked: 'Organisasi Anda tidak mengizinkan berbagi tak terdaftar.',
    tenantRateLimited: 'Organisasi Anda telah mencapai batas permintaan. Coba lagi nanti.',
  },
} satisfies UploadMediaCopy;
