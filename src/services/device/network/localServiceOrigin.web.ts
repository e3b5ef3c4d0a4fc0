/** The local service also serves this page, so its address is the page's own, whatever the port. */
export const localServiceOrigin = () => window.location.origin;
