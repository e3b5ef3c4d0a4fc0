/*
 * Words the canvas editor and the recipe editor in Simplified Chinese, including the ready-made
 * recipe templates.
 */
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * The quoted keys under templates are identifiers and stay as they are; translate just name and
 * description. Some recipe labels differ in meaning from their keys: preview reads "形状" (shape)
 * and value reads "数量" (quantity).
 */
export default {
  canvas: {
    add: '添加',
    addLink: '添加链接',
    removeLink: '移除链接',
    cancel: '取消',
    closeTab: '关闭标签页',
    diagramError: '无法绘制此图示',
    renderingDiagram: '正在绘制图示…',
    writeCode: '编写代码…',
    writeMarkdown: '用 Markdown 写作…',
    lineCount: (count) => `${count} 行`,
  },
  recipe: {
    chooseIcon: '选择图标',
    selectedIcon: '已选图标',
    chooseTemplate: '选择模板',
    templateSubtitle: '从现成的提示词开始，按需修改',
    optimizePrompt: '优化提示词',
    perfectPrompt: '完善提示词',
    preview: '形状',
    selection: '格式',
    value: '数量',
    templates: {
      'blog-writer': { name: '博客写手', description: '以你的语气撰写利于搜索的文章' },
      'code-reviewer': { name: '代码审查员', description: '发现缺陷，找到更简洁的写法' },
      'market-analyst': { name: '市场分析师', description: '竞争对手、趋势和机会' },
      'brand-namer': { name: '品牌命名师', description: '好记的名称和宣传语' },
      'slack-email-agent': { name: 'Slack 转邮件', description: '将重要消息汇总成邮件' },
      'meeting-summarizer': { name: '会议总结助手', description: '从笔记中提炼决策和待办事项' },
    },
  },
} satisfies SecondarySurfacesCopy;
