/** Changes what a browser's address bar shows, and nothing else. Phones have none. */
export function showAddress(_href: string) {}
