/*
 * Holds the Simplified Chinese text for attaching photos, files, recipes and projects to a
 * message, keyed by English phrase with numbered tokens.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Tokens may be reordered or joined differently: 3 of 10 becomes '已添加 3/10'. The meetings entry
 * starts with a comma because it continues a preceding phrase, so its leading punctuation must
 * stay.
 */
export default {
  'Choose a source': '选择来源',
  'Every slot is full': '附件已满',
  '1 photo': '1 张照片',
  'Up to {{p0}}': '最多 {{p0}}',
  'No slots left': '已无空位',
  '{{p0}} MB max': '最大 {{p0}} MB',
  'Take a photo now, crop before it attaches': '立即拍照，裁剪后添加',
  'Pick images already on this device': '选择此设备上的图片',
  'Paste a copied image straight into the message': '将复制的图片直接粘贴到消息中',
  '{{p0}} of {{p1}} attached': '已添加 {{p0}}/{{p1}}',
  '{{p0}} slots left': '还可添加 {{p0}} 个',
  'Remove one to add another': '移除一个后才能继续添加',
  'Library image': '媒体库图片',
  'Library file': '媒体库文件',
  'No recipes found': '未找到配方',
  'Try a different search or browse all recipes': '换个关键词，或浏览全部配方',
  General: '通用',
  Projects: '项目',
  'Attach existing files and apps': '添加已有的文件和应用',
  ', {{p0}} meetings': '，{{p0}} 场会议',
} satisfies Translation<typeof composerTexts>;
