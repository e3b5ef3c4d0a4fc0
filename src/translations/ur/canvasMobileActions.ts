/*
 * Urdu labels for canvas actions on mobile. Export has separate titles for an artifact, a diagram
 * and a document, and copied is the confirmation that answers the copy command.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: 'تازہ کریں',
  copy: 'کاپی کریں',
  copied: 'کاپی ہو گیا',
  export: 'برآمد کریں',
  share: 'شیئر کریں',
  edit: 'ترمیم کریں',
  done: 'ہو گیا',
  minimizeCanvas: 'کینوس چھوٹا کریں',
  noClosedTabs: 'ابھی کوئی بند ٹیب نہیں۔',
  exportFailed: 'برآمد ناکام رہی',
  signInToExport: 'یہ دستاویز برآمد کرنے کے لیے سائن ان کریں۔',
  exportArtifact: 'تخلیق برآمد کریں',
  exportDiagram: 'خاکہ برآمد کریں',
  exportDocument: 'دستاویز برآمد کریں',
  chooseFormat: 'فارمیٹ چنیں',
  cancel: 'منسوخ کریں',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
