/*
 * Labels the tabs, sharing and visibility of a project in Simplified Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

/**
 * The unlisted level is worded by its effect, "链接可见" (visible by link), which sets it apart from
 * private.
 */
export default {
  sections: '上下文分区',
  tabs: {
    overview: '概览',
    documents: '文档',
    instructions: '指令',
    live: '实时数据',
    updates: '更新',
    brandkit: '品牌套件',
    discussion: '讨论',
  },
  manageSharing: '管理共享',
  updated: (date) => `更新于 ${date}`,
  visibility: {
    private: '私密',
    unlisted: '链接可见',
    public: '公开',
    team: '团队',
    organization: '组织',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
