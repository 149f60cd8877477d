// An icon is a thing's own drawing, standing still and fitted into a square.
import { element, inside, remove } from './markup.js';

/** Most icons lie around their origin; a guest's has it in its upper left corner. */
export const ICON = { left: -33, top: -33, side: 66 };
export const PORTRAIT = { left: 0, top: 0, side: 130 };

/** Walls and floors are too wide to be seen whole: this much of them is shown, as a sample. */
const SAMPLES = { wall: '153 0 193 193', floor: '160 0 177 177' };
const UNSEEN = ['defs', 'style', 'linearGradient', 'radialGradient', 'clipPath', 'filter'];

/** A still picture needs few of the gradients and shapes that all actions of a clip share, and the
 * game reads 15 icons at a time. */
function dropUnused(picture) {
  const all = inside(picture).map(([node]) => node);
  const text = JSON.stringify(all.map(({ tag, attrs, children }) => (tag === 'style' ? children : attrs)));
  const used = new Set([...text.matchAll(/#([\w-]+)/g)].map(([, id]) => id));
  for (const defs of all.filter(({ tag }) => tag === 'defs')) {
    defs.children = defs.children.filter(({ tag, attrs }) => tag === 'style' || tag === 'defs' || used.has(attrs?.id));
  }
}

export function iconOf(picture, kind) {
  const { viewBox, 'data-icon': shown = SAMPLES[kind] ?? viewBox, class: _, ...pen } = picture.attrs;
  if (shown === 'as-drawn') return picture;
  const { left, top, side } = kind === 'guest' ? PORTRAIT : ICON;
  const [x, y, width, height, rise = 1] = shown.split(' ').map(Number);
  const across = side / Math.max(width, height * rise);
  const scale = [across, across * rise];
  const place = [left + side / 2 - (x + width / 2) * scale[0], top + side / 2 - (y + height / 2) * scale[1]];
  const transform = `translate(${place.map((n) => n.toFixed(2))}) scale(${scale.map((n) => n.toFixed(4))})`;

  remove(picture, ({ tag, attrs }) => tag === 'metadata' || attrs.display === 'none');
  dropUnused(picture);
  // Without names all shapes become one drawing.
  for (const [node] of inside(picture).filter(([{ tag }]) => !UNSEEN.includes(tag))) {
    delete node.attrs.id;
    if (node.attrs.class === 'Clip') delete node.attrs.class;
  }
  let children = [element('g', { transform }, picture.children)];
  if (SAMPLES[kind]) {
    const frame = { x: left + 2, y: top + 2, width: side - 4, height: side - 4, rx: 10 };
    children = [
      element('clipPath', { id: 'sample' }, [element('rect', { ...frame, fill: '#ffffff' })]),
      element('g', { 'clip-path': 'url(#sample)' }, children),
      element('rect', { ...frame, fill: 'none', stroke: '#524027', 'stroke-width': 1.6 }),
    ];
  }
  return element('svg', { ...pen, viewBox: `${left} ${top} ${side} ${side}` }, children);
}
