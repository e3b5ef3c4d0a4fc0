/*
 * Urdu text for browsing canvas versions and restoring one. The normal confirmation promises a
 * backup of the current draft, the unsaved warning says that no backup could be made and the edits
 * will be lost, and the out-of-date notice says that another session changed the canvas.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * noSnapshots quotes the saved status 'محفوظ ہو گیا', so it has to match the toolbar's wording.
 * The keys under reasons are identifiers.
 */
export default {
  versionHistory: 'ورژن کی سرگزشت',
  close: 'سرگزشت بند کریں',
  noSnapshots: 'ابھی کوئی ورژن محفوظ نہیں۔ دستاویز میں ترمیم کریں اور ”محفوظ ہو گیا“ آنے کا انتظار کریں۔',
  restore: 'بحال کریں',
  restoreVersionA11y: 'یہ ورژن بحال کریں',
  restoreVersionTitle: 'یہ ورژن بحال کریں؟',
  restoreBackupDescription: 'آپ کا موجودہ مسودہ بیک اپ کے طور پر محفوظ ہو گا جس پر آپ واپس جا سکتے ہیں۔',
  unsavedTitle: 'آپ کی تازہ ترامیم محفوظ نہیں ہیں',
  unsavedDescription: 'ان کا بیک اپ نہیں بن سکا، اور یہ ورژن بحال کرنے پر وہ ضائع ہو جائیں گی۔',
  restoreAnyway: 'پھر بھی بحال کریں',
  draftOutOfDateTitle: 'مسودہ پرانا ہو چکا ہے',
  draftOutOfDateDescription:
    'کسی اور سیشن نے اس کینوس میں ترمیم کی ہے۔ آپ کا موجودہ ورژن دوبارہ لوڈ ہو گیا ہے، پھر سے بحال کر کے دیکھیں۔',
  today: 'آج',
  yesterday: 'گزشتہ کل',
  reasons: {
    draft_created: 'کینوس بنایا گیا',
    assistant_update: 'AI کی تجویز',
    manual_edit: 'دستی ترمیم',
    artifact_published: 'شائع شدہ',
    restore_backup: 'بحالی سے پہلے کا بیک اپ',
    restore_applied: 'بحال شدہ',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
