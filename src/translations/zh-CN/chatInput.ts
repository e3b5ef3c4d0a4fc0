/*
 * Holds the Simplified Chinese placeholder hints for the chat input, grouped by kind of chat and
 * by mode.
 */
import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Most hints are arrays whose lengths differ: auto has four, plan has one. Code that cycles
 * through them must use the length.
 */
export default {
  regular: ['描述你的需求…', '输入 @ 添加上下文', '输入 / 使用配方'],
  auto: ['随便问点什么…', '输入 @ 添加上下文', '起草文档或演示文稿…', '输入 / 使用配方'],
  autoMeeting: '帮我准备下一场会议…',
  agent: ['交办一项任务…', '在你的应用中完成工作…'],
  // Returns a new two-item array per call; only the first hint names the voice.
  googleAudio: (voice) => [`想让 ${voice} 说什么？`, '加上语气，例如“温柔地说”…'],
  music: ['描述一首歌…', '说出曲风、情绪和速度…'],
  modes: {
    deep_think: ['问个难题…', '仔细权衡一个决定…'],
    code: ['描述要构建的内容…', '粘贴要修复的错误…'],
    creative: ['写个故事、一首诗或一篇帖子…'],
    images: ['描述一张图片…', '添加照片来修改…'],
    video: ['描述一个场景…', '说说镜头如何移动…'],
    audio: ['写下要朗读的内容…'],
    research: ['想让我研究什么？', '比较方案，并附上来源…'],
    plan: ['描述你的目标…'],
  },
  status: { connecting: '正在连接…' },
  tools: { promptEnhance: '优化提示词' },
} satisfies Translation<typeof getChatInputCopy>;
