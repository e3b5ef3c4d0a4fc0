/*
 * Holds Simplified Chinese labels for the projects attached to a chat, keyed by English phrases
 * whose middle dots and commas are part of the key.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

export default {
  'Projects in this chat': '此对话中的项目',
  Primary: '主要',
  'Untitled project': '未命名项目',
  'Primary project · tap to open': '主项目 · 点按打开',
  'Tap to open': '点按打开',
  'Visit site': '访问网站',
  'Attach a project': '关联项目',
  'Manage projects': '管理项目',
  'Primary, detach, files': '主项目、取消关联、文件',
} satisfies Translation<typeof chatProjectTexts>;
