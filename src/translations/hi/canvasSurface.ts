import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'प्रीव्यू लोड हो रहा है…',
    jsRuntime: 'JavaScript शुरू हो रहा है…',
    pythonRuntime: 'Python शुरू हो रहा है…',
    diagram: 'डायग्राम बन रहा है…',
  },
  rendererNames: {
    html: 'HTML पेज',
    svg: 'SVG इमेज',
    code: 'कोड एडिटर',
  },
  renderError: (name) => `${name}: यह दस्तावेज़ बहुत बड़ा है`,
  preview: 'प्रीव्यू',
  openLatest: 'पहला पेज खोलें',
  tryAgain: 'फिर आज़माएँ',
  unexpectedError: 'अचानक कुछ गड़बड़ हो गई।',
  restoreFailed: 'यह वर्शन वापस नहीं लाया जा सका',
  historyLoadFailed: 'वर्शन इतिहास लोड नहीं हो सका',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
