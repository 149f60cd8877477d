import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const folder = path.join(path.dirname(fileURLToPath(import.meta.url)), '../data');

export const readBytes = (name) => fs.readFileSync(path.join(folder, name));
export const readText = (name) => readBytes(name).toString();
export const readContent = (name) => fs.readFileSync(path.join(folder, '../content', name));
export const readJson = (name) => JSON.parse(readText(name));

/** The rows of a table: its first line names the columns, "|" parts them, "#" begins a remark. Whole
 * numbers are numbers, "はい" is true, and what is left out is missing. */
export function readTable(name) {
  const lines = readText(name).split('\n').filter((line) => line.trim() && !line.startsWith('#'));
  const [columns, ...rows] = lines.map((line) => line.split('|').map((cell) => cell.trim()));
  return rows.map((cells) => {
    if (cells.length > columns.length) throw new Error(`${name}: too many cells after ${cells[0]}`);
    const filled = columns.map((column, i) => [column, valueOf(cells[i] ?? '')]);
    return Object.fromEntries(filled.filter(([, value]) => value !== undefined));
  });
}

function valueOf(text) {
  if (text === '') return undefined;
  if (text === 'はい') return true;
  return /^-?\d+(\.\d+)?$/.test(text) ? Number(text) : text;
}

export const filesOf = (name) => fs.readdirSync(path.join(folder, name)).sort();
export const words = (text) => (text === undefined ? [] : String(text).split(' ').filter(Boolean));
