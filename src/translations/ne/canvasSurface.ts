/*
 * Supplies Nepali text for canvas previews: loading states, renderer names, failures and
 * restarting a stalled page. The gotStuck text explains why the page did not start by itself, and
 * writtenIsGone warns that entries typed into it will be lost.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'झलक लोड हुँदै छ…',
    jsRuntime: 'JavaScript सुरु हुँदै छ…',
    pythonRuntime: 'Python सुरु हुँदै छ…',
    diagram: 'रेखाचित्र बन्दै छ…',
  },
  rendererNames: {
    html: 'HTML पेज',
    svg: 'SVG तस्बिर',
    code: 'कोड सम्पादक',
  },
  // The message is specific to oversized documents; with the name "HTML पेज" it reads "HTML पेज:
  // यो कागजात धेरै ठूलो छ".
  renderError: (name) => `${name}: यो कागजात धेरै ठूलो छ`,
  preview: 'झलक',
  openLatest: 'सुरुको पेज खोल्नुहोस्',
  tryAgain: 'फेरि प्रयास गर्नुहोस्',
  unexpectedError: 'अनपेक्षित समस्या आयो।',
  gotStuck: 'अघिल्लो पटक चल्दा यो पेज अड्किएको थियो, त्यसैले यो आफैँ सुरु भएन।',
  runAgain: 'फेरि चलाउनुहोस्',
  writtenIsGone: 'यस पेजमा तपाईंले भरेका कुरा हराउनेछन्।',
  restoreFailed: 'यो संस्करण फर्काउन सकिएन',
  historyLoadFailed: 'संस्करण इतिहास लोड हुन सकेन',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
