/*
 * Maps the English messages of GPT-Live voice calls to Simplified Chinese, most of them about
 * failures in connecting or sending.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * The whole English sentence is the key, so a change of wording or punctuation there needs the
 * same change here. Product names such as Gemini Live stay in Latin letters inside the Chinese
 * text.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    '一条语音指令被拒绝。采信回答前，请先查看对话。',
  'Camera input is available with Gemini Live.': '摄像头输入可在 Gemini Live 中使用。',
  'Could not establish an audio connection.': '无法建立音频连接。',
  'Could not negotiate the voice connection.': '语音连接协商失败。',
  'Could not send text to voice.': '无法将文字发送到语音会话。',
  'Could not send the voice update.': '无法发送语音更新。',
  'Could not start GPT-Live.': '无法启动 GPT-Live。',
  'Could not update voice sources.': '无法更新语音会话的来源。',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live 需要更新版本的应用。请通过 TestFlight 更新，或在设置中切换到 Gemini Live。',
  'Lookup sources': '查找来源',
  'Screen sharing is available with Gemini Live.': '屏幕共享可在 Gemini Live 中使用。',
  'Voice connection lost. Start a new call to continue.': '语音连接已断开，请发起新通话以继续。',
  'Voice failed.': '语音出错。',
} satisfies Translation<typeof gptLiveTexts>;
