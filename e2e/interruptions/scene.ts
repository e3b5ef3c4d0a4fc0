/*
 * Collects the actions that the modules in `actions` export into one flat list, and builds the
 * scene an action works in, with a text of its own.
 */
import { randomUUID } from 'node:crypto';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { findExports } from '../../local-service/core/findExports';
import { requestAs } from '../support/requestAs';
import type { Person } from '../test';
import type { Action, Scene } from './action';

export const actions: Action[] = findExports<Action[]>(join(__dirname, 'actions')).flat();

export const createScene = (page: Page, person: Person): Scene => ({
  page,
  person,
  text: `Tern ${randomUUID().slice(0, 8)}`,
  recordId: '',
  async sendRequest(method, path, data) {
    // Signs in each time, because the interruption may have ended the session.
    const response = await requestAs(page, person, method, path, data);
    // A refused request and an unreadable body both give null, so callers can't tell them apart.
    return response.ok() ? response.json().catch(() => null) : null;
  },
});
