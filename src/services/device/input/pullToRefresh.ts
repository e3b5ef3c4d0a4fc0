/**
 * True outside browsers, whose variant is false because `RefreshControl` never fires there.
 */
export const canPullToRefresh: boolean = true;
