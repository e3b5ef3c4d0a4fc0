/*
 * Gives Malay progress labels for tool activity, worded as actions under way, such as reading a
 * page or running code.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'Membaca halaman web',
  findingActions: 'Mencari tindakan yang sesuai',
  checkingAction: 'Menyemak cara tindakan berfungsi',
  checkingConnections: 'Menyemak sambungan aplikasi',
  runningActions: 'Menjalankan tindakan',
  runningCode: 'Menjalankan kod',
} satisfies ToolLabelsCopy;
