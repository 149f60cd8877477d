// Pictures that players send. Whoever knows the address of one may see it, and nobody can guess it.
import { randomBytes } from 'node:crypto';

import { ERRORS } from '../errors.js';
import { needs } from '../needs.js';
import { rules } from '../players.js';

const JPEG = /^data:image\/jpe?g;base64,(\/9j\/[\w+/]+=*)$/;

needs({
  /** They were kept with everything else once. */
  onEnter({ common, files }) {
    Object.assign(files, common.uploads);
    delete common.uploads;
  },
});

/** Takes a JPEG picture as a data address. The result is its name from now on. */
export function keepUpload({ files, refuse }, dataAddress) {
  const isSmall = (dataAddress.length * 3) / 4 <= rules.most.uploadBytes;
  const [, base64] = (isSmall && JPEG.exec(dataAddress)) || refuse(ERRORS.GENERAL, '画像を保存できません。');
  const name = `${randomBytes(16).toString('hex')}.jpg`;
  files[name] = base64;
  return name;
}

export const addressOfUpload = ({ origin }, name) => `${origin}/uploads/${name}`;
export const dropUpload = ({ files }, name) => void delete files[name];
