/*
 * Maps the English texts of the live voice screen to Simplified Chinese, keyed by the full English
 * sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * Typographic characters such as "…" and "—" are part of the keys and must match the English
 * source exactly.
 */
export default {
  'End the active voice call first.': '请先结束当前的语音通话。',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live 需要重新构建的应用，本次通话正在使用 Gemini Live。请通过 TestFlight 更新，或在设置中选择 Gemini Live 以隐藏此提示。',
  'Responding…': '正在回复…',
  'Session lost': '会话已中断',
  'The live session dropped. Tap to reconnect.': '实时会话已断开，点按重新连接。',
  'Voice Conversation': '语音对话',
} satisfies Translation<typeof liveVoiceTexts>;
