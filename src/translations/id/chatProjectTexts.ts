/*
 * Maps English phrases about a chat's projects to Indonesian, with the English wording itself as
 * the property name; changing a key's spelling, case or “·” makes it a different key.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'Proyek dalam obrolan ini',
  Primary: 'Utama',
  'Untitled project': 'Proyek tanpa judul',
  'Primary project · tap to open': 'Proyek utama · ketuk untuk membuka',
  'Tap to open': 'Ketuk untuk membuka',
  'Visit site': 'Kunjungi situs',
  'Attach a project': 'Lampirkan proyek',
  'Manage projects': 'Kelola proyek',
  'Primary, detach, files': 'Utama, lepas, berkas',
} satisfies Translation<typeof chatProjectTexts>;
