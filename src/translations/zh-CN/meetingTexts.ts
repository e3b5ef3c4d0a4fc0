/*
 * Maps the English texts of meetings to Simplified Chinese, from uploads and notetakers to
 * transcripts, speakers and action items. The English text itself is the key, and numbered
 * placeholders stand for the values.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Keys match character by character, including the straight apostrophe in "Couldn't" and the
 * double spaces around "·". The participant texts have one key for the singular and one for the
 * plural, though both read the same in Chinese. In the action text, {{p0}} comes before "的", so it
 * reads as the owner of {{p1}}.
 */
export default {
  'Room {{p0}}': '会议室 {{p0}}',
  'Meeting {{p0}}': '会议 {{p0}}',
  'Transcript – {{p0}}': '转写文本 – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A、MP3、WAV 或 AAC  ·  最大 {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    '你可以关闭此页面。上传会继续进行，完成后会议将显示在“会议”中。',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    '请输入 Zoom、Google Meet 或 Microsoft Teams 会议链接。',
  "Couldn't add the notetaker. Please try again.": '无法添加会议助手，请重试。',
  "Couldn't remove the notetaker. Please try again.": '无法移除会议助手，请重试。',
  'No speech was detected in this recording.': '此录音中未检测到语音。',
  'Auto-record is off for this organization': '此组织已关闭自动录制',
  '{{p0}} participant': '{{p0}} 位参会人',
  '{{p0}} participants': '{{p0}} 位参会人',
  "Couldn't rename the meeting. Please try again.": '无法重命名会议，请重试。',
  'Chat: {{p0}}': '对话：{{p0}}',
  'Show more': '显示更多',
  'Show less': '收起',
  'View all {{p0}}': '查看全部 {{p0}} 项',
  '{{p0}} action: {{p1}}': '{{p0}}的待办事项：{{p1}}',
  Completed: '已完成',
  Incomplete: '未完成',
  'Due {{p0}}': '截止：{{p0}}',
  'Jump to transcript at {{p0}}': '跳转到转写文本的 {{p0}} 处',
  Transcript: '转写文本',
  'Evidence ·': '依据 ·',
  'Failed to update the action item.': '更新待办事项失败。',
  All: '全部',
  'All speakers': '全部发言人',
  Unknown: '未知',
  'Filter by speaker, currently {{p0}}': '按发言人筛选，当前为{{p0}}',
  'No lines match this search.': '没有匹配的内容。',
  'Clear filters': '清除筛选',
  'Tap a speaker name to rename or identify them.': '点按发言人名称，可重命名或标注身份。',
} satisfies Translation<typeof meetingTexts>;
