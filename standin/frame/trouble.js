import { setTimeout as sleep } from 'node:timers/promises';

const NONSENSE = Buffer.from('\u0000<!ぽよん {"result": [[[ 12,, \ufffd\r\n\r\n', 'utf8');

function twist(value) {
  if (Array.isArray(value)) return 7;
  if (value === null) return [{}];
  if (typeof value === 'string') return { text: value };
  if (typeof value === 'number') return [value];
  if (typeof value === 'boolean') return 'maybe';
  return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, twist(one)]));
}

/** Makes the server as bad as real ones are. The rules are posted to /_control/trouble as a JSON
 * list; the first that fits a call holds. Each may have
 *   match    a part of the call's name, such as "shop buy" or "/cdn/icon"; all calls without it
 *   times    for so many calls only
 *   delay    milliseconds before the reply
 *   status   a reply with this status in place of the real one
 *   hang     no reply ever
 *   hold     no reply until other rules are posted
 *   cut      the reply breaks off after so many bytes of its body; "all" sends not even a status
 *   body     this text in place of the reply's own, with its status and headers
 *   twist    every value of the reply's JSON gets another type
 *   nonsense a body that means nothing; "wire" sends what isn't even HTTP
 */
export class Trouble {
  rules = [];
  seen = {};
  held = [];
  done = new Set();
  twice = [];

  /** A game whose clock is moved by hand must know which replies it need not wait for. It reads
   * the line "held" for each. */
  constructor(tellsHeld) {
    this.tellsHeld = tellsHeld;
  }

  control(place, method, body, response) {
    if (place === '/_control/trouble' && method === 'POST') {
      this.rules = JSON.parse(body);
      this.seen = {};
      for (const goOn of this.held.splice(0)) goOn();
    }
    response.writeHead(200, { 'Content-Type': 'application/json', Connection: 'close' });
    response.end(JSON.stringify({ rules: this.rules, seen: this.seen, twice: this.twice }));
  }

  find(name) {
    const rule = this.rules.find((one) => one.times !== 0 && name.includes(one.match ?? ''));
    if (rule?.times) --rule.times;
    return rule ?? {};
  }

  /**
   * A game numbers its calls, so the same number twice is one call that was carried out twice.
   * Posted photos have none, which is told as 0.
   */
  noteDone(name, body) {
    const [, id] = /^\{"jsonrpc":"2.0","id":(\d+),"result"/.exec(body) ?? [];
    if (!Number(id)) return;
    if (this.done.has(id)) this.twice.push(name);
    this.done.add(id);
  }

  async deliver({ name, answer }, response) {
    this.seen[name] = (this.seen[name] ?? 0) + 1;
    const rule = this.find(name);
    if (rule.delay) await sleep(rule.delay);
    if ((rule.hang || rule.hold) && this.tellsHeld) process.stdout.write('held\n');
    if (rule.hang) return;
    if (rule.hold) await new Promise((goOn) => this.held.push(goOn));
    let { status, headers, body = '', isRepeated } = rule.status
      ? { status: rule.status, body: 'Something went wrong.' }
      : await answer();
    // What only reads has no key, and may come twice.
    if (!isRepeated && response.req.headers['idempotency-key']) this.noteDone(name, body);
    if (rule.nonsense === 'wire') return response.socket.end(NONSENSE);
    if (rule.nonsense) body = NONSENSE;
    if (rule.body !== undefined) body = rule.body;
    if (rule.twist) body = JSON.stringify(twist(JSON.parse(body)));
    if (rule.cut === 'all') return response.destroy();
    body = Buffer.from(body);
    response.writeHead(status, { 'Content-Length': body.length, ...headers });
    if (rule.cut === undefined) return response.end(body);
    response.write(body.subarray(0, rule.cut), () => response.destroy());
  }
}
