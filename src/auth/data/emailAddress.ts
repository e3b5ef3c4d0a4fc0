/** Checks only the shape: no spaces, one "@", and after it a dot with text on both sides. */
export const looksLikeEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/** Returns the position of the "+" in "maya+news@…", or -1. A "+" at the very start belongs to the name. */
function tagStart(address: string) {
  const at = address.lastIndexOf('@');
  return (at > 0 ? address.slice(0, at) : address).indexOf('+', 1);
}

export const hasPlusAlias = (address: string) => tagStart(address) > 0;

export function withoutPlusTag(address: string) {
  const at = address.lastIndexOf('@');
  const tag = tagStart(address);
  return at > 0 && tag > 0 ? address.slice(0, tag) + address.slice(at) : address;
}

const DOMAIN_LABEL = '[a-z0-9]([a-z0-9-]*[a-z0-9])?';
const DOMAIN = new RegExp(`^${DOMAIN_LABEL}(\\.${DOMAIN_LABEL})+$`);

/** Returns the domain that identifies an organisation for single sign-on, or null if the address is malformed. */
export function getSsoEmailDomain(address: string): string | null {
  const domain = /^[^\s@]+@([^\s@]+)$/.exec(address.trim().toLowerCase())?.[1];
  return domain && DOMAIN.test(domain) ? domain : null;
}
