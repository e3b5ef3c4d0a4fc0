/*
 * Supplies Malay text for the notification inbox and its settings. The inbox part covers filters,
 * lanes and actions on a group, while the settings part covers delivery channels, quiet hours,
 * reminders and digests. Option labels are grouped by setting, so the same choice can be worded
 * differently in different places.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

/**
 * Several labels must agree with one another: inApp reads "Peti masuk" in both automationModes and
 * socialModes, matching bell.inbox, so renaming the inbox means changing all three. The one-hour
 * snooze is written into the text of group.snooze, not passed in, so a different duration needs
 * new wording here.
 */
export default {
  bell: { inbox: 'Peti masuk', settings: 'Tetapan pemberitahuan' },
  list: {
    loading: 'Memuatkan',
    allCaughtUp: 'Semuanya sudah dibaca',
    allCaughtUpDescription:
      'Aktiviti konteks yang penting, mesyuarat dan kerja yang selesai akan dipaparkan di sini.',
    markAllRead: 'Tandakan semua dibaca',
    tryAgain: 'Cuba lagi',
    filterNotifications: 'Tapis pemberitahuan',
    filters: {
      all: 'Semua',
      contexts: 'Konteks',
      meetings: 'Mesyuarat',
      automations: 'Automasi',
      account: 'Akaun',
      social: 'Sosial',
    },
    lanes: {
      needsYou: { title: 'Perlukan anda' },
      upcoming: { title: 'Akan datang' },
      updates: { title: 'Kemas kini' },
    },
  },
  group: { markRead: 'Tandakan sudah dibaca', snooze: 'Ingatkan saya dalam 1 jam', archive: 'Arkibkan' },
  settings: {
    push: { title: 'Pemberitahuan tolak', description: 'Kemas kini segera pada peranti berdaftar anda' },
    delivery: { title: 'Penghantaran' },
    email: { title: 'E-mel' },
    emailModes: {
      off: 'Mati',
      important: 'Penting sahaja',
      digest: 'Rangkuman sahaja',
      all: 'Semua kemas kini yang layak',
    },
    quietHours: {
      title: 'Waktu senyap',
      description: 'Tangguhkan pemberitahuan tolak yang tidak kritikal sehingga anda sedia.',
    },
    useQuietHours: 'Gunakan waktu senyap',
    from: 'Dari',
    until: 'Hingga',
    // Shows the zone exactly as passed, so "Asia/Kuala_Lumpur" would appear with its slash and
    // underscore.
    timesUse: (zone) => `Waktu mengikut ${zone}`,
    meetings: { title: 'Mesyuarat' },
    remindBefore: 'Ingatkan saya sebelum mesyuarat',
    // "min" is an abbreviation that fits any count: 10 gives "10 min".
    minutes: (count) => `${count} min`,
    summaryPush: {
      title: 'Pemberitahuan ringkasan sedia',
      description: 'Beritahu saya apabila analisis mesyuarat sudah sedia',
    },
    workspaces: { title: 'Ruang kerja & automasi' },
    contextDigest: { title: 'Rangkuman aktiviti konteks' },
    digestModes: { off: 'Mati', daily: 'Harian', weekly: 'Mingguan' },
    automations: { title: 'Automasi selesai' },
    automationModes: { off: 'Mati', inApp: 'Peti masuk', push: 'Pemberitahuan tolak', email: 'E-mel' },
    social: { title: 'Aktiviti sosial' },
    socialModes: { off: 'Mati', inApp: 'Peti masuk', digest: 'Rangkuman' },
    saved: 'Keutamaan disimpan',
    saveFailed: 'Tidak dapat menyimpan keutamaan',
  },
} satisfies Translation<typeof getNotificationCenterCopy>;
