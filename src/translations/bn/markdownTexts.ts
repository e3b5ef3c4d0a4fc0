/*
 * Bengali labels for rendered Markdown: charts, diagrams and shortened blocks.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * The line count swaps its placeholders: 20 of 90 becomes "90টি লাইনের মধ্যে 20টি দেখা যাচ্ছে".
 */
export default {
  Series: 'সিরিজ',
  'Show data': 'ডেটা দেখান',
  'Hide data': 'ডেটা লুকান',
  'Preparing chart…': 'চার্ট তৈরি হচ্ছে…',
  'Preparing diagram…': 'ডায়াগ্রাম তৈরি হচ্ছে…',
  Diagram: 'ডায়াগ্রাম',
  'Showing {{p0}} of {{p1}} lines': '{{p1}}টি লাইনের মধ্যে {{p0}}টি দেখা যাচ্ছে',
  Expand: 'খুলুন',
  Collapse: 'গুটিয়ে নিন',
} satisfies Translation<typeof markdownTexts>;
