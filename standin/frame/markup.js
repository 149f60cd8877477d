// SVG as a tree: an element is { tag, attrs, children }, a text is a string. It reads the files of
// this project only, so entities stay as they are written.

const TOKEN = /<!--[^]*?-->|<\?[^]*?\?>|<\/([\w:]+)\s*>|<([\w:]+)((?:\s+[\w:-]+="[^"]*")*)\s*(\/?)>|([^<]+)/y;

export const element = (tag, attrs = {}, children = []) => ({ tag, attrs, children });
export const isElement = (node) => typeof node !== 'string';

export function parse(text, name) {
  const open = [element('')];
  for (let at = 0; at < text.length; at = TOKEN.lastIndex) {
    TOKEN.lastIndex = at;
    const found = TOKEN.exec(text);
    const [, closes, opens, written, isEmpty, words] = found ?? [];
    if (!found || (closes && closes !== open.pop().tag)) {
      throw new Error(`${name}: line ${text.slice(0, at).split('\n').length} can't be read`);
    }
    if (words?.trim()) open.at(-1).children.push(words);
    if (!opens) continue;
    const pairs = [...written.matchAll(/([\w:-]+)="([^"]*)"/g)].map((pair) => pair.slice(1));
    const node = element(opens, Object.fromEntries(pairs));
    open.at(-1).children.push(node);
    if (!isEmpty) open.push(node);
  }
  const [root] = open[0].children;
  if (open.length > 1 || root?.tag !== 'svg') throw new Error(`${name} isn't a whole SVG picture`);
  return root;
}

export function write(node) {
  if (!isElement(node)) return node;
  const attrs = Object.entries(node.attrs).map(([key, value]) => ` ${key}="${value}"`).join('');
  if (node.children.length === 0) return `<${node.tag}${attrs}/>`;
  const gap = node.tag === 'svg' || node.tag === 'defs' ? '\n' : '';
  return `<${node.tag}${attrs}>${gap}${node.children.map(write).join(gap)}${gap}</${node.tag}>`;
}

/** Every element inside this one, each as a pair with the one in which it stands. */
export function inside(node, found = []) {
  for (const child of node.children.filter(isElement)) {
    found.push([child, node]);
    inside(child, found);
  }
  return found;
}

export const byId = (root, id) => inside(root).find(([node]) => node.attrs.id === id)?.[0];

/** Takes out all that the test holds for, however deep. */
export function remove(node, test) {
  node.children = node.children.filter((child) => !isElement(child) || !test(child));
  for (const child of node.children.filter(isElement)) remove(child, test);
}

/** "a: 1; b: 2" as an object. */
export function declarations(text = '') {
  const pairs = [...text.matchAll(/([\w-]+)\s*:([^;]*)/g)];
  return Object.fromEntries(pairs.map(([, key, value]) => [key, value.trim()]));
}
