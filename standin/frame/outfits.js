// Puts a piece of clothing, or the looks of a character, on the creature's clip. content/README.md
// lists the places.
import { byId, declarations, element, inside } from './markup.js';

const SIDES = ['front', 'back', 'left', 'right'];
const KINDS_OF_SIDE = { side: ['left', 'right'], flat: ['front', 'back'] };

const isDrawn = ({ tag }) => !['style', 'metadata', 'defs'].includes(tag);
const isPart = (node, pattern) => pattern.test(node.attrs.id ?? '');
const first = (part) => ({ home: part, put: (node) => part.children.unshift(node) });
const last = (part) => ({ home: part, put: (node) => part.children.push(node) });

/** The places that aren't simply on top of a shape of that class. */
const PLACES = {
  hat: (part) => isPart(part, /^.Head$/) && last(part),
  behind: (part) => isPart(part, /^.Head$/) && first(part),
  neck: (part) => isPart(part, /^.Body$/) && last(part),
  cape: (part, over) => (isPart(part, /^bTail$/) ? over : isPart(part, /^[flr]Body$/) && first(part)),
  paw: (part) => isPart(part, /^([fb]ArmR|[lr]ArmN)$/) && last(part),
};

/** All that the four sides are drawn of, each with the group in which it stands. */
function shapesOf(creature) {
  return SIDES.flatMap((side) => inside(byId(creature, side)).map(([node, home]) => ({ node, home, side })));
}

/** Where the place is on the creature, as often as it is there. */
function spots(shapes, place) {
  return shapes.flatMap(({ node, home, side }) => {
    const over = { home, put: (added) => home.children.splice(home.children.indexOf(node) + 1, 0, added) };
    const spot = PLACES[place]?.(node, over) ?? (node.attrs.class === place && over);
    return spot ? [{ ...spot, side }] : [];
  });
}

/** Things are drawn for the left of the picture and for the creature that looks to the left. */
function isMirrored({ home, side }) {
  const isOneOfTwo = isPart(home, /Ear.$/) || (side === 'front' || side === 'back') && isPart(home, /[RL]$/);
  if (isOneOfTwo) return !home.attrs.transform.startsWith('translate(-');
  return side === 'right' || side === 'back';
}

function add(shapes, piece, name) {
  const { class: written = '', ...attrs } = piece.attrs;
  const [place, ...named] = written.split(' ');
  const sides = named.length > 0 ? named.flatMap((word) => KINDS_OF_SIDE[word] ?? word) : SIDES;
  const found = spots(shapes, place).filter(({ side }) => sides.includes(side));
  if (found.length === 0) throw new Error(`${name}: the creature has no place "${written}"`);
  for (const spot of found) {
    const copy = structuredClone({ ...piece, attrs });
    spot.put(isMirrored(spot) ? element('g', { transform: 'scale(-1,1)' }, [copy]) : copy);
  }
}

function restyle(shapes, rules) {
  for (const [, names, body] of rules.matchAll(/([^{}]+)\{([^}]*)\}/g)) {
    const classes = names.split(',').map((one) => one.trim().slice(1));
    const said = declarations(body);
    for (const { node, home } of shapes.filter((shape) => classes.includes(shape.node.attrs.class))) {
      Object.assign(node.attrs, said);
      if (said.display === 'none') home.children = home.children.filter((child) => child !== node);
    }
  }
}

/** What is to be put on. A group that names no place is a set of pieces that do. */
function piecesOf(group) {
  return group.children.filter(isDrawn).flatMap((child) => {
    if (child.attrs.class || child.tag !== 'g') return child;
    return piecesOf(child).map(({ attrs: { class: place, ...attrs }, ...piece }) => {
      return element('g', { ...child.attrs, class: place }, [{ ...piece, attrs }]);
    });
  });
}

/** Changes the creature. The outfit has its shapes put in already. */
export function dress(creature, outfit, name, actions = '') {
  const shapes = shapesOf(creature);
  const pieces = piecesOf(outfit);
  // At each place the pieces cover each other in the order in which they are written.
  const isAppended = ({ attrs }) => /^(hat|neck|paw)/.test(attrs.class);
  for (const piece of pieces.filter((one) => !isAppended(one)).reverse()) add(shapes, piece, name);
  for (const piece of pieces.filter(isAppended)) add(shapes, piece, name);
  const styles = inside(outfit).filter(([{ tag }]) => tag === 'style');
  restyle(shapes, styles.map(([{ children }]) => children).join(''));

  const timeLine = creature.children.find(({ tag }) => tag === 'metadata');
  const { 'data-ears': swing = 1, 'data-size': size, 'data-icon': icon } = outfit.attrs;
  const turned = (line) => line.replace(/ r(-?[\d.]+)/g, (_, turn) => ` r${+(turn * swing).toFixed(1)}`);
  const own = outfit.children.find(({ tag }) => tag === 'metadata')?.children ?? [];
  timeLine.children = [[...timeLine.children, actions, ...own].join('\n').replace(/^ *.Ear.*/gm, turned)];
  if (icon) creature.attrs['data-icon'] = icon;
  const drawn = creature.children.filter(isDrawn);
  creature.children = [
    ...creature.children.filter((one) => !isDrawn(one)),
    ...outfit.children.filter(({ tag }) => tag === 'defs'),
    ...(size ? [element('g', { transform: `scale(${size})` }, drawn)] : drawn),
  ];
  return creature;
}
