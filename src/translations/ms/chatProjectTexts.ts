import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'Projek dalam sembang ini',
  Primary: 'Utama',
  'Untitled project': 'Projek tanpa tajuk',
  'Primary project · tap to open': 'Projek utama · ketik untuk membuka',
  'Tap to open': 'Ketik untuk membuka',
  'Visit site': 'Lawati laman',
  'Attach a project': 'Lampirkan projek',
  'Manage projects': 'Urus projek',
  'Primary, detach, files': 'Utama, tanggalkan, fail',
} satisfies Translation<typeof chatProjectTexts>;
