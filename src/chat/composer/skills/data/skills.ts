import { useMutation, useQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { deletion, makeOnce } from '@/services/makeOnce';
import { asRecord, asRecords } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { apiPath } from '@/services/requests';
import { showChange } from '@/services/showChange';
import { partitionSkills, readSkill, type SkillRecord } from './skillRecord';

const SKILLS_QUERY_KEY = ['skills'];
const NO_SKILLS: SkillRecord[] = [];

async function fetchSkillCatalog({ signal }: { signal?: AbortSignal }) {
  const { skills } = await callApi(apiPath`skills`, { signal, fallbackMessage: 'Could not load skills' });
  return asRecords(skills, readSkill);
}

/** Turns a draft into a skill. If the draft revises a skill, the service changes that one and deletes the draft. */
const acceptSkill = (id: string) =>
  makeOnce<unknown>(
    `skill ${id}`,
    async () => {
      const answer = await callApi(apiPath`skills/${id}/accept`, {
        method: 'POST',
        fallbackMessage: 'Could not save skill',
      });
      const skill = readSkill(asRecord(answer.skill));
      if (!skill.id) return;
      showChange(skill.id, skill);
      if (skill.id !== id) showChange(id, null);
    },
    async () => {
      // If the response was lost: a saved skill is no longer a draft.
      const isStillDraft = (await fetchSkillCatalog({})).some((skill) => skill.id === id && skill.is_draft);
      return isStillDraft ? undefined : {};
    },
  );

const discardSkill = (id: string) =>
  deletion(() =>
    callApi(apiPath`skills/${id}`, { method: 'DELETE', fallbackMessage: 'Could not delete skill' }),
  ).then(() => showChange(id, null));

/** The mutations wait for this, so that a saved draft disappears before its buttons are enabled again. */
export const reloadSkills = () => queryClient.invalidateQueries({ queryKey: SKILLS_QUERY_KEY });

/** Components share the catalogue, but not the state of `accept` and `remove`. */
export function useSkills(enabled = true) {
  const { data, isPending, isError, isFetching, refetch } = useQuery({
    queryKey: SKILLS_QUERY_KEY,
    queryFn: fetchSkillCatalog,
    staleTime: 0,
    // Otherwise, each return to the chat would load them. Opening the sheet and the end of a turn do so anyway.
    refetchOnWindowFocus: false,
    enabled,
  });
  const accept = useMutation({ mutationFn: acceptSkill, onSuccess: reloadSkills });
  const remove = useMutation({ mutationFn: discardSkill, onSuccess: reloadSkills });
  const catalog = data ?? NO_SKILLS;
  return {
    catalog,
    ...partitionSkills(catalog),
    isLoading: isPending,
    isError,
    isFetching,
    refetch,
    accept,
    remove,
  };
}
