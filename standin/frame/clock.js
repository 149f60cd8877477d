import readline from 'node:readline';

/** The server's time: this machine's, or that of a game whose clock is moved by hand. Such a game
 * started the server; it reads the line "date?" and answers with milliseconds since 1970. */
export class Clock {
  constructor(asks) {
    this.asks = asks;
    this.waiting = [];
    if (!asks) return;
    readline
      .createInterface({ input: process.stdin })
      .on('line', (line) => this.waiting.shift()?.(Number(line)));
  }

  now() {
    if (!this.asks) return Date.now();
    return new Promise((resolve) => {
      this.waiting.push(resolve);
      process.stdout.write('date?\n');
    });
  }
}
