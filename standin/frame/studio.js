import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

import { iconOf } from './icons.js';
import { element, parse, write } from './markup.js';
import { dress } from './outfits.js';
import { Assembly } from './shapes.js';

const PACKAGE = fileURLToPath(new URL('../../assets/art', import.meta.url));
const CREATURE = 'chara/pomul.svg';
const ITEM_ICON = /^icon\/icon_(clothes|guest|wall|floor|table|obj|smallobj|overwall|ceiling)_(.+)$/;
const PAPERED = /^item\/(wall|floor)\//;

function textIn(folder, name) {
  const file = path.resolve(folder, name);
  const isThere = file.startsWith(folder + path.sep) && fs.statSync(file, { throwIfNoEntry: false })?.isFile();
  return isThere ? fs.readFileSync(file, 'utf8') : undefined;
}

/** Wallpaper and carpet come off the roll: what reaches beyond the `viewBox` is cut away. */
function cutToSize(picture) {
  const [x, y, width, height] = picture.attrs.viewBox.split(' ');
  return element('svg', picture.attrs, [
    element('clipPath', { id: 'size' }, [element('rect', { x, y, width, height, fill: '#ffffff' })]),
    element('g', { 'clip-path': 'url(#size)' }, picture.children),
  ]);
}

/** Makes the pictures that the game fetches out of what was drawn in the content folder. Files are
 * read anew each time, so whoever draws needs no restart. */
export class Studio {
  /** `written` gives the text of a file that isn't in the folder, because a table writes it. */
  constructor(folder, written = () => undefined) {
    this.written = written;
    this.folder = path.resolve(folder);
  }

  /** "item/wall/cream.svg" as one ordinary SVG file; nothing when nobody has drawn it. */
  svg(name) {
    const picture = name.startsWith('icon/') ? this.#icon(name) : this.#picture(name);
    return picture && `${write(PAPERED.test(name) ? cutToSize(picture) : picture)}\n`;
  }

  #read(name, folder = this.folder) {
    const text = textIn(folder, name) ?? this.written(name);
    return text && parse(text, name);
  }

  #picture(name) {
    const assembly = new Assembly((other) => this.#read(other) ?? this.#picture(other) ?? this.#read(other, PACKAGE));
    // What a scripted room's creature wears is written as clothes are.
    if (/^script\/resources\/.*_look_/.test(name)) return this.#dressed(name, assembly);
    const root = this.#read(name);
    if (root) return assembly.finish(assembly.expand(root, { name, root }));
    const [, look] = /^item\/chara\/(.+)$/.exec(name) ?? [];
    if (!look) return undefined;
    return (
      this.#dressed(`clothes/${look}`, assembly) ??
      this.#dressed(`characters/${look.replace(/^(chara|guest)_/, '')}`, assembly, 'characters/actions.txt')
    );
  }

  #dressed(name, assembly, moreActions) {
    const root = this.#read(name);
    if (!root) return undefined;
    const outfit = assembly.expand(root, { name, root });
    const actions = moreActions && textIn(this.folder, moreActions);
    return assembly.finish(dress(this.#read(CREATURE, PACKAGE), outfit, name, actions));
  }

  #icon(name) {
    const [, kind, look] = ITEM_ICON.exec(name) ?? [];
    const item = { clothes: `chara/${look}`, guest: `chara/guest_${look}` }[kind] ?? `${kind}/${look}`;
    const picture = this.#picture(name) ?? (kind && (
      this.#picture(`item/${item}`) ?? this.#read(`item/${item}`, PACKAGE) ?? this.#read(item, PACKAGE)
    ));
    return picture && iconOf(picture, kind);
  }
}
