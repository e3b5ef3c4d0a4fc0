/*
 * Translates the project screens of the library into Japanese: listing, attaching, copying,
 * renaming and file preview. Entries are keyed by the English phrase, from one-word buttons to
 * full error messages. Failure texts come in two kinds, those saying an action could not be done
 * and those saying its result could not be confirmed. The second kind often points to a reload or
 * to repeating the same action, because the outcome is unknown, so the two should not be merged in
 * translation.
 */
import type { Translation } from '@/i18n/copy';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * Keys are matched character for character, so the single … character, the ⋯ symbol and the en
 * dash in 1–120 belong to them. Singular and plural file counts are separate keys with the same
 * Japanese text: p0=1 gives 1ファイル and p0=3 gives 3ファイル. The name length of 1 to 120 characters is
 * written into the message and does not follow a changed limit by itself. メイン stands for "primary"
 * in the heading, the button and the explanation, so change it in all three together. Detaching is
 * worded 添付を解除, not 削除, since the project's files are kept.
 */
export default {
  Projects: 'プロジェクト',
  'See all': 'すべて表示',
  'See all projects': 'すべてのプロジェクトを表示',
  'Saved assets': '保存したアセット',
  'Show more': 'もっと見る',
  'Load more': 'さらに読み込む',
  Retry: '再試行',
  Cancel: 'キャンセル',
  'No matching projects': '一致するプロジェクトはありません',
  'Your projects will appear here': 'プロジェクトがここに表示されます',
  'Untitled project': '無題のプロジェクト',
  '{{p0}} file': '{{p0}}ファイル',
  '{{p0}} files': '{{p0}}ファイル',
  'Tap to preview files': 'タップしてファイルをプレビュー',
  'Open project': 'プロジェクトを開く',
  'Preview files': 'ファイルをプレビュー',
  'Visit site': 'サイトを見る',
  Attach: '添付',
  Attached: '添付済み',
  'More options': 'その他のオプション',
  'Open latest chat': '最新のチャットを開く',
  'New chat with this project': 'このプロジェクトで新しいチャット',
  'Edits stay shared with its other chats.': '編集内容はほかのチャットと共有されます。',
  'Start a chat with this project': 'このプロジェクトでチャットを開始',
  Files: 'ファイル',
  'Rename project': 'プロジェクト名を変更',
  'Project name': 'プロジェクト名',
  'Save name': '名前を保存',
  'Make a copy': 'コピーを作成',
  'Create an independent copy. Edits to either project stay separate.':
    '独立したコピーを作成します。編集内容は互いに影響しません。',
  'Reload project': 'プロジェクトを再読み込み',
  'Copying…': 'コピー中…',
  'Retry copy': 'コピーを再試行',
  'Create copy': 'コピーを作成',
  'Attach a project': 'プロジェクトを添付',
  'Search projects and files…': 'プロジェクトとファイルを検索…',
  'Search projects and files': 'プロジェクトとファイルを検索',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'このチャットで使うプロジェクトを選んでください。ファイルはほかのチャットと共有されたままです。',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'プロジェクトをタップして開きます。ファイル、新しいチャット、名前の変更などは⋯から操作できます。',
  'Projects in this chat': 'このチャットのプロジェクト',
  'Attached to this chat': 'このチャットに添付済み',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    '別のものを選ばない限り、新しい作業にはメインプロジェクトが使われます。添付を解除してもファイルは残ります。',
  'Reload projects': 'プロジェクトを再読み込み',
  'No projects attached yet.': '添付されたプロジェクトはまだありません。',
  Open: '開く',
  'Primary project': 'メインプロジェクト',
  'Make primary': 'メインにする',
  Detach: '添付を解除',
  'Project files': 'プロジェクトのファイル',
  'New chat': '新しいチャット',
  'All files': 'すべてのファイル',
  'Search project files': 'プロジェクトのファイルを検索',
  'Search filenames or folders…': 'ファイル名やフォルダを検索…',
  'Show source': 'ソースを表示',
  'Show preview': 'プレビューを表示',
  'Open file': 'ファイルを開く',
  'No matching files.': '一致するファイルはありません。',
  'No files yet.': 'ファイルはまだありません。',
  'Please sign in again.': '再度ログインしてください。',
  'Projects could not be loaded. Please retry.':
    'プロジェクトを読み込めませんでした。もう一度お試しください。',
  'Attached projects could not be loaded. Please retry.':
    '添付されたプロジェクトを読み込めませんでした。もう一度お試しください。',
  'Project files could not be loaded. Please retry.':
    'プロジェクトのファイルを読み込めませんでした。もう一度お試しください。',
  'This file could not be opened. Please retry.': 'このファイルを開けませんでした。もう一度お試しください。',
  'This file is too large to preview. Download it from the web Library.':
    'このファイルは大きすぎてプレビューできません。ウェブ版のメディアライブラリからダウンロードしてください。',
  'The chat could not be opened. Please retry.': 'チャットを開けませんでした。もう一度お試しください。',
  'The new chat could not be opened.': '新しいチャットを開けませんでした。',
  'The site could not be opened. Please retry.': 'サイトを開けませんでした。もう一度お試しください。',
  'Site status could not be loaded.': 'サイトの状態を読み込めませんでした。',
  'This project changed. Cancel and reload the list before trying again.':
    'このプロジェクトは変更されています。キャンセルしてリストを再読み込みしてから、もう一度お試しください。',
  'Enter a project name of 1–120 characters.': 'プロジェクト名を1〜120文字で入力してください。',
  'Reload this project before renaming it.': '名前を変更する前に、このプロジェクトを再読み込みしてください。',
  'The project could not be renamed. Please retry.':
    'プロジェクト名を変更できませんでした。もう一度お試しください。',
  'The saved name could not be confirmed. Reload the list.':
    '保存した名前を確認できませんでした。リストを再読み込みしてください。',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'プロジェクトを添付できませんでした。現在の応答が終わってからお試しください。',
  'The project attachment could not be confirmed. Please retry.':
    'プロジェクトの添付を確認できませんでした。もう一度お試しください。',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'プロジェクトを更新できませんでした。現在の応答が終わってからお試しください。',
  'The project change could not be confirmed. Please reload.':
    'プロジェクトの変更を確認できませんでした。再読み込みしてください。',
  'Reload this project before making a copy.':
    'コピーを作成する前に、このプロジェクトを再読み込みしてください。',
  'This project changed. Reload it before making a copy.':
    'このプロジェクトは変更されています。再読み込みしてからコピーを作成してください。',
  'The copy could not be confirmed. Retry the same copy.':
    'コピーを確認できませんでした。同じコピーを再試行してください。',
} satisfies Translation<typeof libraryProjectTexts>;
