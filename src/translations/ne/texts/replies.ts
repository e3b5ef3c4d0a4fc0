/*
 * Translates labels for replies: kinds of source, media being generated and questions waiting
 * below.
 */
import type hindi from '@/translations/hi/texts/replies';

/**
 * One question has its own key because the adjective changes with number, छोटो for one and छोटा
 * for several.
 */
const texts: Record<keyof typeof hindi, string> = {
  Source: 'स्रोत',
  Document: 'कागजात',
  Meeting: 'मिटिङ',
  'Your Documents': 'तपाईंका कागजात',
  'Generating image…': 'तस्बिर बनाइँदै छ…',
  'Generating video…': 'भिडियो बनाइँदै छ…',
  'Generating music…': 'सङ्गीत बनाइँदै छ…',
  '1 quick question — answer below': '1 छोटो प्रश्न — जवाफ तल दिनुहोस्',
  '{{p0}} quick questions — answer below': '{{p0}} छोटा प्रश्न — जवाफ तल दिनुहोस्',
};

export default texts;
