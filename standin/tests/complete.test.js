// Holds the server's methods and pages against those that the game names, so that one which no journey
// asks for is not missed.
import assert from 'node:assert/strict';
import fs from 'node:fs';
import path from 'node:path';
import { test } from 'node:test';
import { fileURLToPath } from 'node:url';

import { Calls } from '../frame/calls.js';

const inProject = (name) => fileURLToPath(new URL(`../../${name}`, import.meta.url));

const SENDERS = ['ask', 'call', 'change\\w*', 'cheat', 'fetchInto', 'make<JsonRpcRequest>', 'once', 'post\\w*',
  'reading', 'signIn', 'start'];
// What a change is recognised by, and the field that it fills.
const BEFORE = '(?:(?:&[\\w:]+|\\w+(?:\\([^()]*\\))?),\\s*)*';
const SENDING = new RegExp(`\\b(?:${SENDERS.join('|')})(?:<[^"(;]*>)?\\(\\s*${BEFORE}"(\\w+)"`, 'g');

function filesBelow(folder) {
  return fs.readdirSync(folder, { withFileTypes: true }).flatMap((entry) => {
    const file = path.join(folder, entry.name);
    return entry.isDirectory() ? filesBelow(file) : [file];
  });
}

/** Classes that send for another. */
const SENDS_FOR = { StrokePowerRecovery: 'UserDataService' };

/** Each as [service, method]. A class without a name of its own has that of its base. */
function callsOfTheGame() {
  const texts = new Map();
  for (const file of ['src/quorbi/rpc', 'src/service'].map(inProject).flatMap(filesBelow)) {
    const { name } = path.parse(file);
    const code = fs.readFileSync(file, 'utf8').replace(/^ *\/\/.*/gm, '');
    if (!file.includes('analytics')) texts.set(name, (texts.get(name) ?? '') + code);
  }
  const serviceOf = (name) => {
    const text = texts.get(name);
    return text && (/name\(\) const override \{ return "(\w+)"/.exec(text)?.[1] ??
      serviceOf(new RegExp(`class ${name} : public (\\w+)`).exec(text)?.[1]));
  };
  return [...texts].flatMap(([name, text]) =>
    [...text.matchAll(SENDING)].map(([, method]) => [serviceOf(SENDS_FOR[name] ?? name) ?? name, method]));
}

test('every call that the game can send has a method here', async () => {
  const calls = new Calls(inProject('standin/services'));
  const sent = callsOfTheGame();
  assert.ok(sent.length > 200, `only ${sent.length} calls were recognised`);
  const missing = [];
  for (const [name, method] of sent) {
    const service = await calls.service(`tamvelo/${name}`) ?? await calls.service(name);
    if (!service?.methods.some((one) => one.method === method)) missing.push(`${name} ${method}`);
  }
  assert.deepEqual(missing, []);
});

test('the pages of the makers that the game opens are there', () => {
  const files = ['src', 'standin/data', 'standin/content/tamvelo_info/js'].map(inProject).flatMap(filesBelow);
  const code = files.map((file) => fs.readFileSync(file, 'utf8')).join('');
  const opened = [...code.matchAll(/(?:ofMakers\("|makers\.html[?\w]*#)(\w+)/g)].map(([, page]) => page);
  const written = fs.readFileSync(inProject('standin/content/makers.html'), 'utf8');
  assert.ok(opened.length);
  assert.deepEqual(opened.filter((page) => !written.includes(`<section id="${page}">`)), []);
});
