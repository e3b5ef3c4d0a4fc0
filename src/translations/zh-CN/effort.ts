/*
 * Words the choice of effort per reply in Simplified Chinese, from tier names and hints to the
 * notices shown on a switch.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * The notice titles quote the tier names from labels, so renaming a tier means changing both.
 */
export default {
  title: '投入程度',
  subtitle: '每条回复要投入多少精力？',
  labels: { savings: '节省', balanced: '均衡', quality: '质量', custom: '自定义' },
  hints: {
    savings: '轻量快速、用量最少的模型',
    balanced: '胜任日常工作的模型',
    quality: '最强的模型，应对最难的任务',
    custom: '你自己选择的模型',
  },
  notice: {
    quality: { title: '已开启“质量”档位', body: '回复由最强的模型生成，耗时更长，也会消耗更多额度。' },
    balanced: { title: '已开启“均衡”档位', body: '由日常模型回答，任务需要时会换用更强的模型。' },
    gotIt: '知道了',
    dismiss: '关闭提示',
  },
  routes: { count: (count) => `${count} 个模型` },
} satisfies Translation<typeof getEffortCopy>;
