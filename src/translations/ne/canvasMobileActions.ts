/*
 * Holds short Nepali labels for canvas actions and the longer wording of the export choices. The
 * plain export label names the action alone, while exportArtifact, exportDiagram and
 * exportDocument also name what is exported.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: 'रिफ्रेस',
  copy: 'कपी',
  copied: 'कपी भयो',
  export: 'निर्यात',
  share: 'सेयर',
  edit: 'सम्पादन',
  done: 'सकियो',
  minimizeCanvas: 'क्यानभास सानो बनाउनुहोस्',
  noClosedTabs: 'अहिलेसम्म कुनै बन्द ट्याब छैन।',
  exportFailed: 'निर्यात हुन सकेन',
  signInToExport: 'यो कागजात निर्यात गर्न साइन इन गर्नुहोस्।',
  exportArtifact: 'आर्टिफ्याक्ट निर्यात गर्नुहोस्',
  exportDiagram: 'रेखाचित्र निर्यात गर्नुहोस्',
  exportDocument: 'कागजात निर्यात गर्नुहोस्',
  chooseFormat: 'ढाँचा छान्नुहोस्',
  cancel: 'रद्द गर्नुहोस्',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
