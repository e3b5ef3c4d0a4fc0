/** Before the id of the reply whose run is to be cancelled, in the device's storage. */
export const PLAN_CANCEL_PREFIX = 'plan-cancel:';
