/** Begins the storage keys of cancelled runs. The id of the reply follows after it. */
export const PLAN_CANCEL_PREFIX = 'plan-cancel:';
