/*
 * Bengali labels for sources, media generation progress and quick questions in replies.
 */
import type hindi from '@/translations/hi/texts/replies';

/**
 * A single question has its own key with the Bengali digit ১ written in. Other counts go through
 * {{p0}} and appear in whatever digits are supplied.
 */
const texts: Record<keyof typeof hindi, string> = {
  Source: 'উৎস',
  Document: 'ডকুমেন্ট',
  Meeting: 'মিটিং',
  'Your Documents': 'আপনার ডকুমেন্ট',
  'Generating image…': 'ছবি তৈরি হচ্ছে…',
  'Generating video…': 'ভিডিও তৈরি হচ্ছে…',
  'Generating music…': 'সঙ্গীত তৈরি হচ্ছে…',
  '1 quick question — answer below': '১টি ছোট প্রশ্ন — নিচে উত্তর দিন',
  '{{p0}} quick questions — answer below': '{{p0}}টি ছোট প্রশ্ন — নিচে উত্তর দিন',
};

export default texts;
