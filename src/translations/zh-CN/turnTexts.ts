/*
 * Maps the English messages about answering a questionnaire within a turn to Simplified Chinese.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Some keys differ just by a further sentence, such as "Please try again.", and each needs its own
 * entry. The limit of 2,000 characters is written into both key and translation, so changing it
 * means editing both.
 */
export default {
  'Complete your other answer before continuing.': '请先填写完“其他”回答再继续。',
  'Continue the task using my answers.': '请根据我的回答继续任务。',
  'Could not answer the turn.': '无法提交本轮回答。',
  'Could not answer the turn. Please try again.': '无法提交本轮回答，请重试。',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    '无法确认任务已停止，请检查状态后再重试。',
  'Could not confirm your answer. Please try again.': '无法确认你的回答，请重试。',
  'Please shorten your additional instructions to 2,000 characters.': '请将补充说明缩短至 2000 个字符以内。',
  Task: '任务',
  'The turn is still finishing. Please try again.': '本轮回复尚未结束，请重试。',
  'This questionnaire is no longer current.': '此问卷已失效。',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    '此问卷已失效。请重新加载对话以查看最新状态。',
  'Waiting for the question. Please try again.': '正在等待问题，请重试。',
  'Your answer is already being submitted.': '你的回答已在提交中。',
} satisfies Translation<typeof turnTexts>;
