/*
 * Labels the Bengali canvas actions on mobile, from refresh and copy to export. Export has a
 * separate title for artifacts, diagrams and documents, while the format prompt and the failure
 * message are shared by all three.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: 'রিফ্রেশ',
  copy: 'কপি',
  copied: 'কপি হয়েছে',
  export: 'এক্সপোর্ট',
  share: 'শেয়ার',
  edit: 'সম্পাদনা',
  done: 'হয়ে গেছে',
  minimizeCanvas: 'ক্যানভাস ছোট করুন',
  noClosedTabs: 'এখনও কোনো বন্ধ ট্যাব নেই।',
  exportFailed: 'এক্সপোর্ট করা যায়নি',
  signInToExport: 'এই ডকুমেন্ট এক্সপোর্ট করতে সাইন ইন করুন।',
  exportArtifact: 'আর্টিফ্যাক্ট এক্সপোর্ট করুন',
  exportDiagram: 'ডায়াগ্রাম এক্সপোর্ট করুন',
  exportDocument: 'ডকুমেন্ট এক্সপোর্ট করুন',
  chooseFormat: 'ফরম্যাট বেছে নিন',
  cancel: 'বাতিল করুন',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
