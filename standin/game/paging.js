// Long lists go out page by page. Each entry has a key, and later entries have greater ones.
import { needs } from './needs.js';

const MOST = 100;

needs({ common: { lastKey: 0 } });

export const newKey = ({ common }) => String(++common.lastKey).padStart(12, '0');

/** The latest entries that came before the key `after`, or the latest of all without one. The entry
 * with that key may have left the list meanwhile. */
export function page(entries, keyOf, after, limit) {
  const rest = entries.filter((one) => after === null || keyOf(one) < after);
  return slice(rest.sort((a, b) => (keyOf(a) < keyOf(b) ? 1 : -1)), 0, limit);
}

export function slice(list, offset, limit) {
  return list.slice(Math.max(0, offset)).slice(0, Math.max(0, Math.min(limit, MOST)));
}
