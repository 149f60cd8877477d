import fs from 'node:fs';
import path from 'node:path';

const PAUSE_MS = 50;
const AGAIN_MS = 2000;
const ANSWERS_WRITTEN = 20; // for calls that were under way when the server ended

/** All that the server remembers: one plain object, `data`, that calls change as they like. What
 * they have changed counts once it is committed. The texts in `data.files` come and go, but never
 * change. They are most of it, so they aren't copied for each call, and lie in a file beside the
 * others' that is written when one has come or gone. Nor are `data.answers` copied, which may be long. */
export class State {
  constructor(file, fresh) {
    this.file = file;
    this.besides = file?.replace(/(\.json)?$/, '.files.json');
    this.data = {};
    this.rest = '{}';
    this.files = {};
    this.kept = {}; // by file: what tells whether it's up to date
    if (!file || fresh) return;
    const data = this.read(file); // of a broken one the pictures stay, for whoever mends it
    const files = this.read(this.besides) ?? {};
    this.data = { ...data, files: { ...data?.files, ...files } }; // older state files hold them themselves
    this.note();
    this.kept = { [file]: this.rest, [this.besides]: `${Object.keys(files)}` };
  }

  /** Nothing when there is none, or when it's broken; then it is set aside. */
  read(file) {
    try {
      return JSON.parse(fs.readFileSync(file, 'utf8'));
    } catch (error) {
      if (error.code === 'ENOENT') return undefined;
      if (!(error instanceof SyntaxError)) { // its rights, or the disk: no game may begin anew beside it
        console.error(`${file} can't be read just now (${error.message}).`);
        process.exit(1);
      }
      fs.renameSync(file, `${file}.broken`);
      console.error(`${file} can't be read (${error.message}); it is now ${file}.broken.`);
      return undefined;
    }
  }

  /** Many changes in a row are written once. */
  commit() {
    this.note();
    if (this.file) this.timer ??= setTimeout(() => this.save(), PAUSE_MS);
  }

  note() {
    const { files, answers, ...rest } = this.data;
    this.rest = JSON.stringify(rest);
    this.files = { ...files };
    this.answers = answers && [...answers];
  }

  withAnswers(most = Infinity) {
    return { ...JSON.parse(this.rest), ...(this.answers && { answers: this.answers.slice(-most) }) };
  }

  get committed() {
    return JSON.stringify({ ...this.withAnswers(), files: this.files }, null, 1);
  }

  /** For tests, which go back to how things were. */
  replace(text) {
    this.data = JSON.parse(text);
    this.commit();
  }

  rollBack() {
    this.data = { ...this.withAnswers(), files: { ...this.files } };
  }

  /** When the disk takes no more, the server plays on, keeps the file as it was and tries again. */
  save() {
    clearTimeout(this.timer);
    this.timer = undefined;
    if (!this.file) return;
    try {
      this.write(this.besides, `${Object.keys(this.files)}`, () => JSON.stringify(this.files));
      this.write(this.file, this.rest, () => JSON.stringify(this.withAnswers(ANSWERS_WRITTEN), null, 1));
      this.isStuck = false;
    } catch (error) {
      if (!this.isStuck) console.error(`${this.file} can't be written (${error.message}).`);
      this.isStuck = true;
      this.timer = setTimeout(() => this.save(), AGAIN_MS);
    }
  }

  /** Writes beside the file and then takes its place, so that there is always a whole one. */
  write(file, mark, text) {
    if (this.kept[file] === mark) return;
    fs.mkdirSync(path.dirname(file), { recursive: true, mode: 0o700 });
    const beside = `${file}.new`;
    const handle = fs.openSync(beside, 'w', 0o600); // it holds logins and letters
    try {
      fs.writeFileSync(handle, text()); // all of it, or an error
      fs.fsyncSync(handle);
    } finally {
      fs.closeSync(handle);
    }
    fs.renameSync(beside, file);
    this.kept[file] = mark;
  }
}
