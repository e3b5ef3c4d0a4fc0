/*
 * Bengali chart and diagram labels, keyed by English text and held to the same keys as the Hindi
 * table.
 */
import type hindi from '@/translations/hi/texts/charts';

const texts: Record<keyof typeof hindi, string> = {
  Series: 'সিরিজ',
  'Show data': 'ডেটা দেখান',
  'Hide data': 'ডেটা লুকান',
  'Preparing chart…': 'চার্ট তৈরি হচ্ছে…',
  'Preparing diagram…': 'ডায়াগ্রাম তৈরি হচ্ছে…',
  Diagram: 'ডায়াগ্রাম',
};

export default texts;
