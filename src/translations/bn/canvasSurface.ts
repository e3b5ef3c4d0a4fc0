/*
 * Covers the Bengali text around a rendered canvas page: loading lines per runtime, renderer
 * names, and messages for pages that failed or got stuck.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'প্রিভিউ লোড হচ্ছে…',
    jsRuntime: 'JavaScript চালু হচ্ছে…',
    pythonRuntime: 'Python চালু হচ্ছে…',
    diagram: 'ডায়াগ্রাম আঁকা হচ্ছে…',
  },
  rendererNames: {
    html: 'HTML পেজ',
    svg: 'SVG ছবি',
    code: 'কোড এডিটর',
  },
  // The name stands before a colon, so it needs no Bengali case ending. Passing rendererNames.svg
  // gives "SVG ছবি: এই ডকুমেন্টটি অনেক বড়".
  renderError: (name) => `${name}: এই ডকুমেন্টটি অনেক বড়`,
  preview: 'প্রিভিউ',
  openLatest: 'শুরুর পেজ খুলুন',
  tryAgain: 'আবার চেষ্টা করুন',
  unexpectedError: 'অপ্রত্যাশিত একটি সমস্যা হয়েছে।',
  gotStuck: 'আগেরবার চলার সময় এই পেজটি আটকে গিয়েছিল, তাই এটি নিজে থেকে চালু হয়নি।',
  runAgain: 'আবার চালান',
  writtenIsGone: 'এই পেজে আপনি যা পূরণ করেছেন তা হারিয়ে যাবে।',
  restoreFailed: 'এই সংস্করণ ফেরানো যায়নি',
  historyLoadFailed: 'সংস্করণের ইতিহাস লোড করা যায়নি',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
