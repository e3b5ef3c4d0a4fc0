/*
 * Keeps a short list of skills for the next turn in a shared store. The functions check the list
 * before they change it, so it holds no duplicates and stays within the limit.
 */
import { createStore, useStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';

export type ArmedSkill = { id: string; name: string };

export const MAX_ARMED_SKILLS = 3;

/** The skills that go with the next turn, in the order in which they were chosen. */
const armed = createStore<ArmedSkill[]>([]);

const isArmed = (skillId: string) => armed.snapshot().some(({ id }) => id === skillId);

export const useArmedSkills = () => useStore(armed);

/**
 * Does nothing, without an error, for a skill that is already armed or for a fourth one.
 */
export function armSkill(skill: ArmedSkill) {
  if (!isArmed(skill.id) && armed.snapshot().length < MAX_ARMED_SKILLS) armed.set((all) => [...all, skill]);
}

export function disarmSkill(skillId: string) {
  if (isArmed(skillId)) armed.set((all) => all.filter(({ id }) => id !== skillId));
}

export const toggleArmedSkill = (skill: ArmedSkill) =>
  isArmed(skill.id) ? disarmSkill(skill.id) : armSkill(skill);

export function takeArmedSkills(): ArmedSkill[] {
  const taken = armed.snapshot();
  // A new empty array would count as a change although nothing was armed.
  if (taken.length > 0) armed.set([]);
  return taken;
}

onUserChange(takeArmedSkills);
