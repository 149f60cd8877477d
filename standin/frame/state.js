import fs from 'node:fs';
import path from 'node:path';

const PAUSE_MS = 50;

/** All that the server remembers: one plain object, `data`, that calls change as they like. */
export class State {
  constructor(file, fresh) {
    this.file = file;
    this.data = {};
    this.kept = '';
    if (!file || fresh || !fs.existsSync(file)) return;
    this.kept = fs.readFileSync(file, 'utf8');
    try {
      this.data = JSON.parse(this.kept);
    } catch (error) {
      fs.renameSync(file, `${file}.broken`);
      console.error(`${file} can't be read (${error.message}); it is now ${file}.broken.`);
    }
  }

  keepNothing() {
    this.file = undefined;
  }

  /** Called after each call. Many changes in a row are written once. */
  changed() {
    if (this.file) this.timer ??= setTimeout(() => this.save(), PAUSE_MS);
  }

  /** Writes beside the file and then takes its place, so that there is always a whole one. */
  save() {
    clearTimeout(this.timer);
    this.timer = undefined;
    const text = JSON.stringify(this.data, null, 1);
    if (!this.file || text === this.kept) return;
    fs.mkdirSync(path.dirname(this.file), { recursive: true });
    const beside = `${this.file}.new`;
    const handle = fs.openSync(beside, 'w');
    fs.writeSync(handle, text);
    fs.fsyncSync(handle);
    fs.closeSync(handle);
    fs.renameSync(beside, this.file);
    this.kept = text;
  }
}
