/** Does nothing on phones, which copy plain text. */
export const installCopyHandler = () => {};
