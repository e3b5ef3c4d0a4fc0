/*
 * Gives each service a Nepali name that a user would recognise. The names are bare noun phrases
 * without closing punctuation. Several add सुविधा, as in images, music and video, so that the name
 * means the feature and not the pictures or songs themselves.
 */
import type { Translation } from '@/i18n/copy';
import type { getServiceHealthCopy } from '@/shell/banners/serviceHealth.copy';

export default {
  agent: 'एजेन्ट',
  auth: 'साइन इन',
  canvas: 'क्यानभास',
  chat: 'च्याट',
  connections: 'जोडिएका एप',
  contexts: 'सन्दर्भ',
  dictation: 'बोलेर लेख्ने सुविधा',
  images: 'तस्बिर बनाउने सुविधा',
  library: 'मिडिया सङ्ग्रह',
  marketplace: 'मार्केटप्लेस',
  media: 'मिडिया बनाउने सुविधा',
  meetings: 'मिटिङ',
  music: 'सङ्गीत बनाउने सुविधा',
  notifications: 'सूचनाहरू',
  plans: 'योजना',
  recipes: 'रेसिपी',
  research: 'अनुसन्धान',
  search: 'खोज',
  sharing: 'सेयर',
  uploads: 'फाइल अपलोड',
  video: 'भिडियो बनाउने सुविधा',
  voice: 'लाइभ भ्वाइस',
  other: 'अन्य सुविधा',
} satisfies Translation<typeof getServiceHealthCopy>;
