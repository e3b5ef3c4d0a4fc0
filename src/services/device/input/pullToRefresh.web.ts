/** `RefreshControl` never fires in a browser. */
export const canPullToRefresh: boolean = false;
