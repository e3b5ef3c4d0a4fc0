/** A browser's `RefreshControl` never fires. */
export const canPullToRefresh: boolean = false;
