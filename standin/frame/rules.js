import fs from 'node:fs';
import path from 'node:path';

/** What the server plays by: the files in `rules/`, each under its name. A test may change some of
 * it for one run by posting to /_control/rules, such as {"platform": {"tokenLifeSeconds": 1}}. */
export class Rules {
  constructor(folder) {
    this.data = {};
    for (const name of fs.readdirSync(folder).filter((one) => one.endsWith('.json'))) {
      const text = fs.readFileSync(path.join(folder, name), 'utf8');
      this.data[path.basename(name, '.json')] = JSON.parse(text);
    }
  }

  change(changes) {
    for (const [name, fields] of Object.entries(changes)) {
      this.data[name] = { ...this.data[name], ...fields };
    }
  }
}
