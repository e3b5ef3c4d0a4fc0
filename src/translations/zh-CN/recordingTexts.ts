/*
 * Maps the English texts of the recording screen to Simplified Chinese, from the microphone
 * permission to pausing, saving and recordings whose meeting is gone. Some entries are whole
 * sentences, others are pieces that read correctly only next to a value.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * In the two texts about a missing meeting, {{p0}} is the recording's title in the first and the
 * number of recordings in the second. "Records up to" and "minutes, then stops…" surround a
 * number: with 90 they read "最长可录制 90 分钟，之后自动停止并保存。". "left of your" is also a fragment, and
 * "后达到上限" needs a remaining time before it.
 */
export default {
  'Microphone Permission': '麦克风权限',
  'Microphone access is required to record audio.': '录音需要麦克风权限。',
  'Open Settings': '打开设置',
  'Recording kept on this device': '录音已保留在此设备上',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '“{{p0}}”对应的会议已不存在，因此未能完成保存。音频仍保留在这里，不会再重试。',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}} 段录音对应的会议已不存在，因此未能完成保存。音频仍保留在这里，不会再重试。',
  'Summary ready · tap to open': '摘要已生成 · 点按打开',
  'Device microphone': '设备麦克风',
  'Your level appears here once recording starts': '开始录音后，这里会显示音量',
  'Records up to': '最长可录制',
  'minutes, then stops and saves on its own.': '分钟，之后自动停止并保存。',
  'WHEN YOU STOP': '停止后',
  'A transcript with every speaker separated': '区分每位发言人的转写文本',
  'A summary and the action items people agreed to': '摘要及大家商定的待办事项',
  'Saved straight to Meetings — nothing to file': '直接保存到“会议”，无需整理',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    '在 Expo Go 中，离开应用会停止录音。此前录下的内容会保留。',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    '边录边保存在此手机上。在 Expo Go 中，离开应用会停止录音，已录下的内容会保留。',
  Saving: '正在保存',
  Paused: '已暂停',
  Recording: '录制中',
  'Started {{p0}}': '开始于 {{p0}}',
  'left of your': '后达到上限',
  Pause: '暂停',
  Resume: '继续',
  'Pause recording': '暂停录音',
  'Resume recording': '继续录音',
  'Reopens the microphone and continues this meeting.': '重新开启麦克风并继续此会议。',
  'Closes and saves the current segment. Time paused is not counted.':
    '结束并保存当前片段。暂停时间不计入时长。',
  'Saving final segments…': '正在保存最后的片段…',
  'Stop & save': '停止并保存',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    '已暂停。此前的内容均已保存并正在上传。点按“继续”之前不会录制任何内容。',
} satisfies Translation<typeof recordingTexts>;
