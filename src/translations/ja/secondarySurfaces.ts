/*
 * Supplies Japanese text for the canvas and the recipe editor. The canvas part covers tabs, links,
 * diagrams and input placeholders, and the recipe part adds icon and prompt labels plus a table of
 * named templates.
 */
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Templates are indexed by hyphenated ids such as 'blog-writer', each with a name and a
 * description. The id must stay fixed while its two texts can be reworded freely.
 */
export default {
  canvas: {
    add: '追加',
    addLink: 'リンクを追加',
    removeLink: 'リンクを削除',
    cancel: 'キャンセル',
    closeTab: 'タブを閉じる',
    diagramError: 'この図を描画できませんでした',
    renderingDiagram: '図を描画中…',
    writeCode: 'コードを入力…',
    writeMarkdown: 'Markdownで入力…',
    // One form serves any number: 1 gives 1行 and 40 gives 40行.
    lineCount: (count) => `${count}行`,
  },
  recipe: {
    chooseIcon: 'アイコンを選択',
    selectedIcon: '選択中のアイコン',
    chooseTemplate: 'テンプレートを選択',
    templateSubtitle: '用意されたプロンプトを自分用にアレンジ',
    optimizePrompt: 'プロンプトを最適化',
    perfectPrompt: 'プロンプトを仕上げる',
    preview: '形状',
    selection: '形式',
    value: '数',
    templates: {
      'blog-writer': { name: 'ブログ執筆', description: '自分らしい文体で検索に強い記事を作成' },
      'code-reviewer': { name: 'コードレビュー', description: 'バグと、よりきれいな書き方を発見' },
      'market-analyst': { name: '市場分析', description: '競合、トレンド、ビジネスチャンス' },
      'brand-namer': { name: 'ブランド名の考案', description: '記憶に残る名前とキャッチコピー' },
      'slack-email-agent': {
        name: 'Slackからメールへ',
        description: '重要なメッセージをメールでまとめて配信',
      },
      'meeting-summarizer': { name: '会議の要約', description: 'メモから決定事項とアクション項目を抽出' },
    },
  },
} satisfies SecondarySurfacesCopy;
