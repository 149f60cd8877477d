import fs from 'node:fs';
import path from 'node:path';

const PAUSE_MS = 50;
const AGAIN_MS = 2000;

/** All that the server remembers: one plain object, `data`, that calls change as they like. What
 * they have changed counts once it is committed. The texts in `data.files` come and go, but never
 * change. They are most of it, so they aren't copied for each call. */
export class State {
  constructor(file, fresh) {
    this.file = file;
    this.data = {};
    this.rest = '{}';
    this.files = {};
    this.kept = '';
    if (!file || fresh || !fs.existsSync(file)) return;
    try {
      const text = fs.readFileSync(file, 'utf8');
      this.data = JSON.parse(text);
      this.note();
      this.kept = text;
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
    this.note();
    if (this.file) this.timer ??= setTimeout(() => this.save(), PAUSE_MS);
  }

  note() {
    const { files, ...rest } = this.data;
    this.rest = JSON.stringify(rest);
    this.files = { ...files };
  }

  get committed() {
    return JSON.stringify({ ...JSON.parse(this.rest), files: this.files }, null, 1);
  }

  /** For tests, which go back to how things were. */
  replace(text) {
    this.data = JSON.parse(text);
    this.commit();
  }

  rollBack() {
    this.data = { ...JSON.parse(this.rest), files: { ...this.files } };
  }

  /** When the disk takes no more, the server plays on, keeps the file as it was and tries again. */
  save() {
    clearTimeout(this.timer);
    this.timer = undefined;
    if (!this.file) return;
    const text = this.committed;
    if (text === this.kept) return;
    try {
      this.write(text);
      this.isStuck = false;
    } catch (error) {
      if (!this.isStuck) console.error(`${this.file} can't be written (${error.message}).`);
      this.isStuck = true;
      this.timer = setTimeout(() => this.save(), AGAIN_MS);
    }
  }

  /** Writes beside the file and then takes its place, so that there is always a whole one. */
  write(text) {
    fs.mkdirSync(path.dirname(this.file), { recursive: true });
    const beside = `${this.file}.new`;
    const handle = fs.openSync(beside, 'w');
    try {
      fs.writeFileSync(handle, text); // all of it, or an error
      fs.fsyncSync(handle);
    } finally {
      fs.closeSync(handle);
    }
    fs.renameSync(beside, this.file);
    this.kept = text;
  }
}
