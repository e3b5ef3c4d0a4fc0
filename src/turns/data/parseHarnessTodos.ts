/*
 * Turns an unchecked value into to-dos: an unknown status becomes "pending", and entries left
 * without text after trimming are dropped.
 */
import { asOneOf, asRecords, asText } from '@/services/parse';
import type { HarnessTodo } from './turnTypes';

const STATUSES = ['pending', 'in_progress', 'completed'] as const;

export const parseHarnessTodos = (value: unknown): HarnessTodo[] =>
  asRecords(value, ({ content, status }) => ({
    content: asText(content)?.trim() ?? '',
    status: asOneOf(STATUSES, status) ?? 'pending',
  })).filter(({ content }) => content);
