/*
 * Holds general Simplified Chinese chat text: message states, failures, source types and media
 * generation progress. Keys are the exact English strings.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys containing an apostrophe use double quotes, and the progress keys end in a single ellipsis
 * character, not three dots.
 */
export default {
  Attachment: '附件',
  'Please review the attached files.': '请查看附件。',
  "I'll choose": '我来选',
  'The turn could not finish.': '本轮回复未能完成。',
  "That didn't go through. Please try again.": '操作未成功，请重试。',
  "Couldn't reach the server.": '无法连接服务器。',
  'New Chat': '新对话',
  'Failed to create chat': '创建对话失败',
  Unknown: '未知',
  'Something went wrong. Please try again or switch to a different model.':
    '出了点问题，请重试或切换到其他模型。',
  'Generated image — open fullscreen': '生成的图片，全屏打开',
  'Copy message': '复制消息',
  Queued: '排队中',
  'In context': '已在上下文中',
  Source: '来源',
  Document: '文档',
  Meeting: '会议',
  'Your Documents': '你的文档',
  'Generating image…': '正在生成图片…',
  'Generating video…': '正在生成视频…',
  'Generating music…': '正在生成音乐…',
} satisfies Translation<typeof chatTexts>;
