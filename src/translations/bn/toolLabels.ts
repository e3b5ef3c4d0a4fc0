/*
 * Bengali progress labels for tools that are running, such as reading a page or running code.
 */
import type { Translation } from '@/i18n/copy';
import type { getToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

/**
 * Every label ends in হচ্ছে. The failed function in narration.ts rewrites that ending, so it would
 * turn "কোড চালানো হচ্ছে" into "কোড চালানো হতে পারেনি".
 */
export default {
  readingPage: 'ওয়েব পেজ পড়া হচ্ছে',
  findingActions: 'উপযুক্ত কাজ খোঁজা হচ্ছে',
  checkingAction: 'কাজটি কীভাবে করা যায় তা দেখা হচ্ছে',
  checkingConnections: 'অ্যাপের সংযোগ যাচাই করা হচ্ছে',
  runningActions: 'কাজগুলো করা হচ্ছে',
  runningCode: 'কোড চালানো হচ্ছে',
} satisfies Translation<typeof getToolLabelsCopy>;
