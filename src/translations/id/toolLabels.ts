/*
 * Indonesian progress labels shown for tool activity, phrased as ongoing actions such as reading a
 * page or running code.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'Membaca halaman web',
  findingActions: 'Mencari tindakan yang tepat',
  checkingAction: 'Memeriksa cara kerja tindakan',
  checkingConnections: 'Memeriksa koneksi aplikasi',
  runningActions: 'Menjalankan tindakan',
  runningCode: 'Menjalankan kode',
} satisfies ToolLabelsCopy;
