/*
 * Translates messages about answering questions and stopping tasks into Japanese, keyed by the
 * full English sentence. Some texts report a failure, while others say the result could not be
 * confirmed.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The stop message asks the user to check the status before retrying, since the task may or may
 * not have stopped; keep that order. 2,000文字以内 includes 2,000 itself, and the number is fixed in
 * the text.
 */
export default {
  'Complete your other answer before continuing.': '続ける前に「その他」の回答を入力してください。',
  'Continue the task using my answers.': '私の回答をもとにタスクを続けてください。',
  'Could not answer the turn.': '回答を送信できませんでした。',
  'Could not answer the turn. Please try again.': '回答を送信できませんでした。もう一度お試しください。',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'タスクの停止を確認できませんでした。状態を確認してから再試行してください。',
  'Could not confirm your answer. Please try again.': '回答を確認できませんでした。もう一度お試しください。',
  'Please shorten your additional instructions to 2,000 characters.':
    '追加の指示は2,000文字以内にしてください。',
  Task: 'タスク',
  'The turn is still finishing. Please try again.': '応答の終了処理中です。もう一度お試しください。',
  'This questionnaire is no longer current.': 'この質問はすでに無効です。',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'この質問はすでに無効です。会話を再読み込みして最新の状態を確認してください。',
  'Waiting for the question. Please try again.': '質問を待っています。もう一度お試しください。',
  'Your answer is already being submitted.': '回答はすでに送信中です。',
} satisfies Translation<typeof turnTexts>;
