/**
 * Maps English reply labels to Hindi. One question has its own entry because the adjective changes
 * too: “छोटा-सा सवाल” against “छोटे-छोटे सवाल”.
 */
export default {
  Source: 'स्रोत',
  Document: 'दस्तावेज़',
  Meeting: 'मीटिंग',
  'Your Documents': 'आपके दस्तावेज़',
  'Generating image…': 'चित्र बनाया जा रहा है…',
  'Generating video…': 'वीडियो बनाया जा रहा है…',
  'Generating music…': 'संगीत बनाया जा रहा है…',
  '1 quick question — answer below': '1 छोटा-सा सवाल — जवाब नीचे दें',
  '{{p0}} quick questions — answer below': '{{p0}} छोटे-छोटे सवाल — जवाब नीचे दें',
} as const;
