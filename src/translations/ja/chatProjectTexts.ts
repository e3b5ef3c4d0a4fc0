/*
 * Japanese labels for projects attached to a chat. Primary and other projects have separate tap
 * hints, both ending in 'タップして開く'.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'このチャットのプロジェクト',
  Primary: 'メイン',
  'Untitled project': '無題のプロジェクト',
  'Primary project · tap to open': 'メインプロジェクト · タップして開く',
  'Tap to open': 'タップして開く',
  'Visit site': 'サイトを見る',
  'Attach a project': 'プロジェクトを添付',
  'Manage projects': 'プロジェクトを管理',
  'Primary, detach, files': 'メイン設定、添付解除、ファイル',
} satisfies Translation<typeof chatProjectTexts>;
