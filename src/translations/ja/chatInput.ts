/*
 * Japanese placeholder prompts for the chat input, grouped by mode. Most entries are lists of
 * alternative hints whose lengths differ.
 */
import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

export default {
  regular: ['やりたいことを入力…', '@でコンテキストを追加', '/でレシピを使用'],
  auto: ['何でも聞いてください…', '@でコンテキストを追加', '文書やスライドを作成…', '/でレシピを使用'],
  autoMeeting: '次の会議の準備を手伝って…',
  agent: ['タスクを任せる…', 'いつものアプリで作業を進める…'],
  // A function because the voice name goes into the first hint; the second is fixed. Both come
  // back as a new two-item array on each call.
  googleAudio: (voice) => [`${voice}に何を話してもらいますか？`, '「やさしく話して」など口調を指定…'],
  music: ['曲のイメージを入力…', 'ジャンル、雰囲気、テンポを指定…'],
  modes: {
    deep_think: ['難しい質問をどうぞ…', '判断をじっくり検討…'],
    code: ['作りたいものを入力…', '直したいエラーを貼り付け…'],
    creative: ['物語、詩、投稿を書き始める…'],
    images: ['画像のイメージを入力…', '写真を添付して編集…'],
    video: ['シーンを入力…', 'カメラの動きを指定…'],
    audio: ['読み上げる内容を入力…'],
    research: ['何を調べましょうか？', '出典付きで選択肢を比較…'],
    plan: ['目標を入力…'],
  },
  status: { connecting: '接続中…' },
  tools: { promptEnhance: 'プロンプトを改善' },
} satisfies Translation<typeof getChatInputCopy>;
