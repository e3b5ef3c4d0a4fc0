/*
 * Hindi text for the canvas display area: loading lines, renderer names, error messages and the
 * prompts around running a page again. Language and format names such as JavaScript and SVG stay
 * in Latin script.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'झलक लोड हो रही है…',
    jsRuntime: 'JavaScript शुरू हो रहा है…',
    pythonRuntime: 'Python शुरू हो रहा है…',
    diagram: 'डायग्राम बन रहा है…',
  },
  rendererNames: {
    html: 'HTML पेज',
    svg: 'SVG इमेज',
    code: 'कोड एडिटर',
  },
  // The name stands before a colon, so its gender and number cannot clash with the sentence: "SVG
  // इमेज" gives "SVG इमेज: यह दस्तावेज़ बहुत बड़ा है".
  renderError: (name) => `${name}: यह दस्तावेज़ बहुत बड़ा है`,
  preview: 'झलक',
  openLatest: 'पहला पेज खोलें',
  tryAgain: 'फिर कोशिश करें',
  unexpectedError: 'अचानक कुछ गड़बड़ हो गई।',
  gotStuck: 'पिछली बार चलने पर यह पेज अटक गया था, इसलिए यह अपने आप शुरू नहीं हुआ।',
  runAgain: 'फिर चलाएँ',
  writtenIsGone: 'इस पेज पर आपने जो भरा है, वह मिट जाएगा।',
  restoreFailed: 'यह वर्शन वापस नहीं लाया जा सका',
  historyLoadFailed: 'वर्शन इतिहास लोड नहीं हो सका',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
