import fs from 'node:fs';

/** What the platform plays by. A test may change some of it for one run by posting to
 * /_control/rules, such as {"tokenLifeSeconds": 1}. */
export class Rules {
  constructor(file) {
    this.data = JSON.parse(fs.readFileSync(file, 'utf8'));
  }
  change(changes) {
    Object.assign(this.data, changes);
  }
}
