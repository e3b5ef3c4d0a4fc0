/** The storage keys of cancelled runs begin with this. The id of the reply follows. */
export const PLAN_CANCEL_PREFIX = 'plan-cancel:';
