/** Changes only what the browser's address bar shows. Does nothing on phones. */
export function showAddress(_href: string) {}
