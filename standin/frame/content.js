import { existsSync } from 'node:fs';
import fs from 'node:fs/promises';
import path from 'node:path';

import { drawingFor } from './drawings.js';
import { toPng, toSvg } from './pictures.js';
import { Studio } from './studio.js';

const TYPES = {
  '.htm': 'text/html; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.mp3': 'audio/ogg',
  '.ogg': 'audio/ogg',
  '.wav': 'audio/wav',
  '.json': 'application/json',
  '.txt': 'text/plain; charset=utf-8',
  '.tlk': 'text/plain; charset=utf-8',
};

/** The game asks for music as ".mp3" and knows a sound by its bytes; ours is composed as ".ogg". */
const composed = (file) => file.replace(/\.mp3$/, '.ogg');

/** The files that a content network would hold. Pictures that nobody has drawn yet are made up from
 * their name, so that every screen has something to show. */
export class Content {
  constructor(folder, written) {
    this.folder = path.resolve(folder);
    this.studio = new Studio(folder, written);
    this.madeUp = new Set();
  }

  has(name) {
    return existsSync(composed(path.join(this.folder, name)));
  }

  /** Those of these names that nobody has drawn, and all that had to be made up since the start. */
  undrawn(wanted) {
    const isDrawn = (name) => this.has(name) || this.studio.svg(name);
    return [...new Set([...wanted, ...this.madeUp])].filter((name) => !isDrawn(name)).sort();
  }

  async file(place) {
    const nothing = { status: 404, body: `no file ${place}` };
    let name;
    try {
      name = decodeURIComponent(place);
    } catch {
      return nothing;
    }
    const file = path.resolve(this.folder, name);
    if (!file.startsWith(this.folder + path.sep) || name.includes('\0')) return nothing;
    const ending = path.extname(file);
    const reply = (body, type = TYPES[ending] ?? 'application/octet-stream') => ({
      status: 200,
      headers: { 'Content-Type': type },
      body,
    });
    const drawn = ending === '.svg' ? this.studio.svg(name) : await fs.readFile(composed(file)).catch(() => {});
    if (drawn) return reply(drawn);
    if (!['.svg', '.png', '.jpg'].includes(ending)) return nothing;
    this.madeUp.add(name);
    // Nobody will ever draw what players bring along. All else says that it is made up.
    const mark = name.startsWith('profile') ? '' : encodeURI(name).replace(/-+/g, '-');
    if (ending !== '.svg') return reply(toPng(drawingFor(name), mark), 'image/png');
    return reply(toSvg(drawingFor(name)) + (mark && `<!-- made up: ${mark} -->`));
  }
}
