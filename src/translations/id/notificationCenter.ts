/*
 * Supplies the Indonesian wording for the notification inbox and its settings. Most entries are
 * fixed strings grouped by the part of the screen they label, while two are functions that build
 * their text from a runtime value. The whole object is checked at compile time against a type
 * derived from the copy getter, and that type also gives the unannotated function parameters their
 * types.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

/**
 * The snooze label spells out its one-hour delay as plain text, so it has to be edited by hand if
 * that delay changes. Each mode group has its own `off` entry, so one can be reworded without
 * touching the others.
 */
export default {
  bell: { inbox: 'Kotak masuk', settings: 'Pengaturan notifikasi' },
  list: {
    loading: 'Memuat',
    allCaughtUp: 'Semua sudah Anda baca',
    allCaughtUpDescription:
      'Aktivitas penting konteks, rapat, dan pekerjaan yang selesai akan muncul di sini.',
    markAllRead: 'Tandai semua dibaca',
    tryAgain: 'Coba lagi',
    filterNotifications: 'Filter notifikasi',
    filters: {
      all: 'Semua',
      contexts: 'Konteks',
      meetings: 'Rapat',
      automations: 'Otomatisasi',
      account: 'Akun',
      social: 'Sosial',
    },
    lanes: {
      needsYou: { title: 'Perlu tindakan Anda' },
      upcoming: { title: 'Akan datang' },
      updates: { title: 'Pembaruan' },
    },
  },
  group: { markRead: 'Tandai dibaca', snooze: 'Ingatkan 1 jam lagi', archive: 'Arsipkan' },
  settings: {
    push: { title: 'Notifikasi push', description: 'Kabar mendesak di perangkat terdaftar Anda' },
    delivery: { title: 'Pengiriman' },
    email: { title: 'Email' },
    emailModes: {
      off: 'Nonaktif',
      important: 'Hanya yang penting',
      digest: 'Hanya rangkuman',
      all: 'Semua pembaruan yang sesuai',
    },
    quietHours: {
      title: 'Jam tenang',
      description: 'Tahan notifikasi push yang tidak mendesak sampai Anda siap.',
    },
    useQuietHours: 'Gunakan jam tenang',
    from: 'Dari',
    until: 'Sampai',
    // The zone is inserted as given: 'Asia/Jakarta' yields 'Waktu mengikuti Asia/Jakarta'.
    timesUse: (zone) => `Waktu mengikuti ${zone}`,
    meetings: { title: 'Rapat' },
    remindBefore: 'Ingatkan saya sebelum rapat',
    // Indonesian nouns don't change with number, so 1 and 15 share one template: '1 mnt', '15
    // mnt'.
    minutes: (count) => `${count} mnt`,
    summaryPush: {
      title: 'Push saat ringkasan siap',
      description: 'Beri tahu saya saat analisis rapat siap',
    },
    workspaces: { title: 'Ruang kerja & otomatisasi' },
    contextDigest: { title: 'Rangkuman aktivitas konteks' },
    digestModes: { off: 'Nonaktif', daily: 'Harian', weekly: 'Mingguan' },
    automations: { title: 'Otomatisasi yang selesai' },
    automationModes: { off: 'Nonaktif', inApp: 'Kotak masuk', push: 'Push', email: 'Email' },
    social: { title: 'Aktivitas sosial' },
    socialModes: { off: 'Nonaktif', inApp: 'Kotak masuk', digest: 'Rangkuman' },
    saved: 'Preferensi disimpan',
    saveFailed: 'Gagal menyimpan preferensi',
  },
} satisfies Translation<typeof getNotificationCenterCopy>;
