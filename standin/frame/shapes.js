// Makes of a drawing that uses shared shapes one that stands alone. content/README.md says how such
// drawings are written.
import { keepAction } from './actions.js';
import { byId, declarations, element, isElement, remove } from './markup.js';

const PEN = { fill: 'none', stroke: '#524027', 'stroke-width': '2' };
const BORROWED = /^(defs|clipPath|filter|\w+Gradient)$/;
const MOST_DEPTH = 20;

function mixed(colour, other, share) {
  const channels = (hex) => {
    const digits = hex.length === 4 ? hex.replace(/\w/g, '$&$&') : hex;
    return [1, 3, 5].map((at) => parseInt(digits.slice(at, at + 2), 16));
  };
  const to = channels(other);
  const mix = channels(colour).map((value, i) => Math.round(value + (to[i] - value) * share));
  return `#${mix.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

/** What each letter of `data-repeat` does to the copy that is `n` steps from the first. */
const STEPS = {
  x: (by, n) => `translate(${+(by * n).toFixed(3)},0)`,
  y: (by, n) => `translate(0,${+(by * n).toFixed(3)})`,
  r: (by, n) => `rotate(${+(by * n).toFixed(3)})`,
  s: (by, n) => `scale(${+(by ** n).toFixed(4)})`,
  k: (by, n) => `matrix(1,0,${+(by * n).toFixed(4)},1,0,0)`,
};

/** "12 x60": twelve of the element, each 60 further right. */
function repeated(node, how, file) {
  const [count, ...steps] = how.split(' ');
  if (!(count > 0) || steps.length === 0 || !steps.every((step) => STEPS[step[0]] && step.slice(1) * 1)) {
    throw new Error(`${file}: "${how}" is no way to repeat`);
  }
  return element('g', {}, Array.from({ length: count }, (_, n) => {
    const transform = steps.map((step) => STEPS[step[0]](Number(step.slice(1)), n)).join(' ');
    return element('g', { transform }, [structuredClone(node)]);
  }));
}

/** One picture in the making. `read(path)` gives the tree of another file. */
export class Assembly {
  #defs = new Map();

  constructor(read) {
    this.read = read;
  }

  /** A copy of an element of the file `from` ({ name, root }) with all shapes put in. */
  expand(node, from, colours = {}, depth = 0) {
    if (!isElement(node)) return node;
    if (depth > MOST_DEPTH) throw new Error(`${from.name}: a shape is made of itself`);
    const { 'data-repeat': how, ...once } = node.attrs;
    if (how) return repeated(this.expand({ ...node, attrs: once }, from, colours, depth), how, from.name);
    const attrs = Object.fromEntries(Object.entries(node.attrs).map(([key, value]) => {
      return [key, this.#value(String(value), from, colours)];
    }));
    if (node.tag === 'use' && !attrs.href.startsWith('common.svg#')) {
      return this.#putIn(attrs, from, colours, depth + 1);
    }
    if (node.tag === 'style') return element('style', {}, [this.#value(node.children.join(''), from, colours)]);
    const shown = node.children.filter((child) => child.tag !== 'symbol');
    return element(node.tag, attrs, shown.map((child) => this.expand(child, from, colours, depth)));
  }

  /** An attribute's value with its colours worked out. */
  #value(text, from, colours) {
    const given = (name, otherwise) => {
      if (!(colours[name] ?? otherwise)) throw new Error(`${from.name}: a shape needs its ${name}`);
      return colours[name] ?? otherwise;
    };
    return text
      .replace(/url\(#([\w-]+)\)/g, (whole, id) => (from.isShared ? this.#borrow(id, from) : whole))
      .replace(/var\((--\w+)(?:,\s*([^()]+))?\)/g, (_, name, otherwise) => given(name, otherwise))
      .replace(/currentColor/g, () => given('color'))
      .replace(/pale\((#\w+)\)/g, (_, colour) => mixed(colour, '#ffffff', 0.5))
      .replace(/dark\((#\w+)\)/g, (_, colour) => mixed(colour, '#52281a', 0.28))
      .replace(/soft\((#\w+)\)/g, (_, colour) => this.#soft(colour));
  }

  /** Gives the picture what the shapes have brought along. */
  finish(root) {
    const defs = this.#defs.size > 0 ? [element('defs', {}, [...this.#defs.values()])] : [];
    const attrs = { xmlns: 'http://www.w3.org/2000/svg', ...PEN, ...root.attrs };
    return element('svg', attrs, [...defs, ...root.children]);
  }

  #putIn({ href, x = 0, y = 0, color, style, 'data-action': action, ...own }, from, outer, depth) {
    const [file, id] = href.split('#');
    const name = file.startsWith('/') ? file.slice(1) : `shapes/${file}.svg`;
    const source = file ? { name, root: this.read(name), isShared: true } : from;
    const shape = source.root && (id ? byId(source.root, id) : source.root);
    if (!shape) throw new Error(`${from.name}: there is no ${href}`);
    const colours = { ...(shape.attrs.color && { color: shape.attrs.color }), ...outer };
    Object.assign(colours, color && { color }, declarations(style));
    const copy = this.expand(shape, source, colours, depth);
    if (action) keepAction(copy, action);
    if (file) remove(copy, ({ tag }) => BORROWED.test(tag));
    const isWhole = shape.tag === 'symbol' || shape.tag === 'svg';
    const dropped = /^(id|xmlns|viewBox|color|data-icon)$/;
    const kept = Object.fromEntries(Object.entries(copy.attrs).filter(([key]) => !dropped.test(key)));
    const moves = [own.transform, (x || y) && `translate(${x},${y})`].filter(Boolean).join(' ');
    const attrs = { ...(isWhole && kept), ...own, ...(moves && { transform: moves }) };
    return element('g', attrs, isWhole ? copy.children : [{ ...copy, attrs: kept }]);
  }

  /** A gradient, filter or clip path of another file, under a name that nothing here has. */
  #borrow(id, from) {
    const original = byId(from.root, id);
    if (!original) return `url(#${id})`;
    const name = `${from.name.replace(/\W/g, '-')}-${id}`;
    if (!this.#defs.has(name)) {
      const copy = this.expand(original, from);
      this.#defs.set(name, { ...copy, attrs: { ...copy.attrs, id: name } });
    }
    return `url(#${name})`;
  }

  #soft(colour) {
    const id = `soft-${colour.slice(1)}`;
    const shades = [mixed(colour, '#ffffff', 0.28), colour, mixed(colour, '#94501c', 0.13)];
    const stops = shades.map((shade, i) => element('stop', { offset: i / 2, 'stop-color': shade }));
    this.#defs.set(id, element('linearGradient', { id, x2: 0, y2: 1 }, stops));
    return `url(#${id})`;
  }
}
