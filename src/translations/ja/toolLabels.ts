/*
 * Describes tool activity in Japanese; the labels end in 中 to show work in progress.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'ウェブページを読み取り中',
  findingActions: '適切なアクションを検索中',
  checkingAction: 'アクションの使い方を確認中',
  checkingConnections: 'アプリの接続を確認中',
  runningActions: 'アクションを実行中',
  runningCode: 'コードを実行中',
} satisfies ToolLabelsCopy;
