import fs from 'node:fs';
import path from 'node:path';

const PAUSE_MS = 50;

/** All that the server remembers: one plain object, `data`, that calls change as they like. What
 * they have changed counts once it is committed. */
export class State {
  constructor(file, fresh) {
    this.file = file;
    this.data = {};
    this.committed = '{}';
    this.kept = '';
    if (!file || fresh || !fs.existsSync(file)) return;
    try {
      const text = fs.readFileSync(file, 'utf8');
      this.data = JSON.parse(text);
      this.kept = this.committed = text;
    } catch (error) {
      fs.renameSync(file, `${file}.broken`);
      console.error(`${file} can't be read (${error.message}); it is now ${file}.broken.`);
    }
  }

  keepNothing() {
    this.file = undefined;
  }

  /** Many changes in a row are written once. */
  commit() {
    this.committed = JSON.stringify(this.data, null, 1);
    if (this.file) this.timer ??= setTimeout(() => this.save(), PAUSE_MS);
  }

  rollBack() {
    this.data = JSON.parse(this.committed);
  }

  /** Writes beside the file and then takes its place, so that there is always a whole one. */
  save() {
    clearTimeout(this.timer);
    this.timer = undefined;
    const text = this.committed;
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
