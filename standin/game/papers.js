import { readTable } from './tables.js';

const plain = (text) => String(text).replace(/&/g, '&amp;').replace(/</g, '&lt;');
const line = (y, size, ink, text, more = '') => `<text x="234" y="${y}" width="400" text-anchor="middle"
  font-size="${Math.min(size, Math.floor(390 / String(text).length))}" fill="${ink}" stroke="none" ${more}>${plain(text)}</text>`;

/** "cert/no3.svg": that certificate's name and deed, written on the paper of `shapes/cert.svg`. */
export function paperOf(file) {
  const [, id] = /^cert\/no(\d+)\.svg$/.exec(file) ?? [];
  const cert = id && readTable('certificates.txt').find((row) => row.id === Number(id));
  return cert && `<svg viewBox="0 0 468 330">
    <use href="cert#paper"/>
    <use href="cert#${cert.icon}" transform="translate(234,254) scale(.9)"/>
    ${line(112, 26, '#003399', cert.name, 'font-weight="bold"')}
    ${line(144, 17, '#524027', 'だれか', 'id="nameField"')}
    ${line(178, 15, '#c9650c', `「${cert.explain}」`, 'font-weight="bold"')}
    ${line(202, 15, '#524027', 'を達成したことをたたえ、ここに賞します')}
  </svg>`;
}
