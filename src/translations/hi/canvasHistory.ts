/*
 * Hindi wording for the canvas version list, the restore dialogs and the labels that say why a
 * version exists. Plain strings sit at the top level, while the nested reasons group is keyed by
 * snake_case identifiers that are not display text and must stay untranslated.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The noSnapshots hint quotes “सेव हो गया”, the same words as the saved label in canvasToolbar.ts;
 * change both together, or the hint tells people to wait for text that does not appear.
 */
export default {
  versionHistory: 'वर्शन इतिहास',
  close: 'इतिहास बंद करें',
  noSnapshots: 'अभी कोई वर्शन सेव नहीं है। दस्तावेज़ में बदलाव करें और “सेव हो गया” दिखने तक रुकें।',
  restore: 'वापस लाएँ',
  restoreVersionA11y: 'यह वर्शन वापस लाएँ',
  restoreVersionTitle: 'यह वर्शन वापस लाएँ?',
  restoreBackupDescription: 'आपका मौजूदा ड्राफ़्ट बैकअप के रूप में सेव होगा, जिस पर आप लौट सकेंगे।',
  unsavedTitle: 'आपके नए बदलाव सेव नहीं हुए हैं',
  unsavedDescription: 'उनका बैकअप नहीं बन सका। यह वर्शन वापस लाने पर वे मिट जाएँगे।',
  restoreAnyway: 'फिर भी वापस लाएँ',
  draftOutOfDateTitle: 'ड्राफ़्ट पुराना है',
  draftOutOfDateDescription:
    'किसी दूसरे सेशन में यह कैनवास बदला गया है। मौजूदा वर्शन फिर लोड हो गया है — पुराना वर्शन वापस लाने के लिए फिर कोशिश करें।',
  today: 'आज',
  yesterday: 'कल',
  reasons: {
    draft_created: 'कैनवास बना',
    assistant_update: 'AI का सुझाव',
    manual_edit: 'आपका बदलाव',
    artifact_published: 'प्रकाशित',
    restore_backup: 'वापस लाने से पहले का बैकअप',
    restore_applied: 'वापस लाया गया',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
