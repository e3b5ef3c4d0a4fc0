import { useEffect, useEffectEvent, useState } from 'react';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { armSkill, type NextMessageStore } from '@/chat/composer/stores/nextMessage';
import { useStore } from '@/services/createStore';
import { stopWriting } from '@/ui/controls/typing';
import { lazyPart, lazySheet } from '@/ui/lazyPart';
import { useWaitForOtherModals } from '@/ui/overlay/AppWindow';
import { createDraftWatch, draftBindings } from '../data/skillDrafts';
import { draftsForChat, SKILL_CREATOR } from '../data/skillRecord';
import { reloadSkills, useSkills } from '../data/skills';

const SkillDraftBar = lazyPart(() => import('./SkillDraftBar'), 'SkillDraftBar');
const SkillsSheet = lazySheet(() => import('./SkillsSheet'), 'SkillsSheet');

const SKILL_CREATOR_PROMPT = 'Help me write a new skill.';

type Props = {
  store: ChatDraftStore;
  next: NextMessageStore;
  chatId: string | null;
  isStreaming: boolean;
  /** Whether a tool call of this conversation has written a draft. */
  threadWroteSkill: boolean;
  isSheetOpen: boolean;
  onSheetChange: (isOpen: boolean) => void;
};

/**
 * The sheet with the user's skills (instructions for the assistant), and a bar for one that the assistant has drafted
 * in the open chat. A new draft opens the sheet.
 */
export function ComposerSkills(props: Props) {
  const { store, next, chatId, isStreaming, threadWroteSkill, isSheetOpen, onSheetChange } = props;
  const { drafts, isLoading, accept } = useSkills();
  const [newest, ...others] = draftsForChat(drafts, chatId, useStore(draftBindings), threadWroteSkill);
  // A sheet that opens by itself waits until the user isn't writing and nothing else is open.
  const mayOpen = useWaitForOtherModals(isSheetOpen, { isUnexpected: true });
  const [hasNewDraft] = useState(createDraftWatch);

  // When a turn ends, it may have written a draft.
  useEffect(() => {
    if (isStreaming) return () => void reloadSkills();
  }, [isStreaming]);

  const openSheet = useEffectEvent(() => onSheetChange(true));
  useEffect(() => {
    if (!isLoading && hasNewDraft(drafts, chatId, isStreaming)) openSheet();
  }, [hasNewDraft, drafts, isLoading, chatId, isStreaming]);

  function review() {
    stopWriting();
    onSheetChange(true);
  }

  function create() {
    armSkill(next, SKILL_CREATOR);
    if (!store.hasText()) store.suggest(SKILL_CREATOR_PROMPT);
  }

  return (
    <>
      {newest && (
        <SkillDraftBar
          draft={newest}
          extraCount={others.length}
          busy={accept.isPending}
          onSave={() => accept.mutate(newest.id)}
          onReview={review}
        />
      )}
      <SkillsSheet next={next} visible={mayOpen} onClose={() => onSheetChange(false)} onCreate={create} />
    </>
  );
}
