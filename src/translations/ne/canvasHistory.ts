/*
 * Supplies Nepali text for browsing and restoring canvas versions, including labels for why a
 * version was saved.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The quoted “सेभ भयो” in noSnapshots matches the saved label in canvasToolbar.ts, so reword both
 * together. Restoring has two warnings: normally the current draft is kept as a backup, but
 * unsavedDescription says no backup could be made and the edits will be lost.
 */
export default {
  versionHistory: 'संस्करण इतिहास',
  close: 'इतिहास बन्द गर्नुहोस्',
  noSnapshots: 'अहिलेसम्म कुनै संस्करण सेभ भएको छैन। कागजात सम्पादन गरी “सेभ भयो” नदेखिउन्जेल पर्खनुहोस्।',
  restore: 'फर्काउनुहोस्',
  restoreVersionA11y: 'यो संस्करण फर्काउनुहोस्',
  restoreVersionTitle: 'यो संस्करण फर्काउने?',
  restoreBackupDescription: 'तपाईंको हालको मस्यौदा ब्याकअपका रूपमा सेभ हुनेछ, जसमा पछि फर्कन सकिन्छ।',
  unsavedTitle: 'तपाईंका पछिल्ला सम्पादन सेभ भएका छैनन्',
  unsavedDescription: 'तिनको ब्याकअप बन्न सकेन। यो संस्करण फर्काउँदा ती हराउनेछन्।',
  restoreAnyway: 'तैपनि फर्काउनुहोस्',
  draftOutOfDateTitle: 'मस्यौदा पुरानो छ',
  draftOutOfDateDescription:
    'अर्को सत्रबाट यो क्यानभास सम्पादन भएको छ। हालको संस्करण फेरि लोड गरियो — फेरि फर्काएर हेर्नुहोस्।',
  today: 'आज',
  yesterday: 'हिजो',
  reasons: {
    draft_created: 'क्यानभास बन्यो',
    assistant_update: 'AI को सुझाव',
    manual_edit: 'आफैँले गरेको सम्पादन',
    artifact_published: 'प्रकाशित',
    restore_backup: 'फर्काउनुअघिको ब्याकअप',
    restore_applied: 'फर्काइएको',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
