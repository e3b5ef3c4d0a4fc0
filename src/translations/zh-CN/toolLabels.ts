/*
 * Describes in Simplified Chinese what a running tool is doing, as ongoing actions.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: '正在阅读网页',
  findingActions: '正在查找合适的操作',
  checkingAction: '正在了解操作方式',
  checkingConnections: '正在检查应用连接',
  runningActions: '正在执行操作',
  runningCode: '正在运行代码',
} satisfies ToolLabelsCopy;
