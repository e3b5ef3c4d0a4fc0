/*
 * Hindi button labels and export messages for the canvas on mobile. The labels are fixed strings;
 * artifact, diagram and document each have a complete export title, so no noun has to be inserted
 * into a Hindi sentence at run time.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: 'रीफ़्रेश',
  copy: 'कॉपी',
  copied: 'कॉपी हो गया',
  export: 'एक्सपोर्ट',
  share: 'शेयर',
  edit: 'बदलें',
  done: 'हो गया',
  minimizeCanvas: 'कैनवास छोटा करें',
  noClosedTabs: 'अभी कोई बंद टैब नहीं है।',
  exportFailed: 'एक्सपोर्ट नहीं हो सका',
  signInToExport: 'यह दस्तावेज़ एक्सपोर्ट करने के लिए साइन इन करें।',
  exportArtifact: 'आर्टिफ़ैक्ट एक्सपोर्ट करें',
  exportDiagram: 'डायग्राम एक्सपोर्ट करें',
  exportDocument: 'दस्तावेज़ एक्सपोर्ट करें',
  chooseFormat: 'फ़ॉर्मैट चुनें',
  cancel: 'रद्द करें',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
