import zlib from 'node:zlib';

// A drawing is { left, top, width, height, shapes }. Shapes are measured from that corner and
// listed from back to front:
//   { oval: [x, y, radiusX, radiusY], fill }
//   { box: [x, y, width, height, corner], fill }
//   { line: [[x, y], …], width, fill }
//   { land: [y, …], fill }   all below these heights, which are spread over the drawing's width
// Each may have an `alpha`.

const round = (number) => Math.round(number * 100) / 100;

function element({ oval, box, line, land, width, fill, alpha = 1 }, size) {
  const paint = `fill="${fill}"${alpha < 1 ? ` fill-opacity="${alpha}"` : ''}`;
  if (oval) {
    const [x, y, rx, ry] = oval.map(round);
    return `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" ${paint}/>`;
  }
  if (box) {
    const [x, y, w, h, corner] = box.map(round);
    return `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${corner}" ${paint}/>`;
  }
  if (land) {
    const tops = land.map((y, i) => `${round((i * size.width) / (land.length - 1))},${round(y)}`);
    const corners = [`0,${size.height}`, ...tops, `${size.width},${size.height}`];
    return `<polygon points="${corners.join(' ')}" ${paint}/>`;
  }
  const points = line.map((point) => point.map(round).join(',')).join(' ');
  return (
    `<polyline points="${points}" fill="none" stroke="${fill}" stroke-width="${round(width)}" ` +
    `stroke-opacity="${alpha}" stroke-linecap="round" stroke-linejoin="round"/>`
  );
}

export function toSvg({ left, top, width, height, shapes }) {
  const elements = shapes.map((shape) => element(shape, { width, height }));
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" ` +
    `viewBox="${left} ${top} ${width} ${height}">\n<g transform="translate(${left},${top})">\n` +
    `${elements.join('\n')}\n</g>\n</svg>\n`
  );
}

/** How far the point lies outside the shape, in pixels; negative inside. */
function distance({ oval, box, line, land, width }, px, py, pictureWidth) {
  if (oval) {
    const [x, y, rx, ry] = oval;
    const far = Math.hypot((px - x) / rx, (py - y) / ry);
    const slope = Math.hypot((px - x) / (rx * rx), (py - y) / (ry * ry));
    return slope === 0 ? -Math.min(rx, ry) : (far * (far - 1)) / slope;
  }
  if (box) {
    const [x, y, w, h, corner] = box;
    const dx = Math.abs(px - x - w / 2) - w / 2 + corner;
    const dy = Math.abs(py - y - h / 2) - h / 2 + corner;
    return Math.hypot(Math.max(dx, 0), Math.max(dy, 0)) + Math.min(Math.max(dx, dy), 0) - corner;
  }
  if (land) {
    const at = (px / pictureWidth) * (land.length - 1);
    const left = Math.min(Math.floor(at), land.length - 2);
    return land[left] + (land[left + 1] - land[left]) * (at - left) - py;
  }
  let nearest = Infinity;
  for (let i = 1; i < line.length; ++i) {
    const [ax, ay] = line[i - 1];
    const [dx, dy] = [line[i][0] - ax, line[i][1] - ay];
    const along = ((px - ax) * dx + (py - ay) * dy) / (dx * dx + dy * dy || 1);
    const t = Math.min(1, Math.max(0, along));
    nearest = Math.min(nearest, Math.hypot(px - ax - t * dx, py - ay - t * dy));
  }
  return nearest - width / 2;
}

/** The pixels that a shape can touch: left, top, right, bottom. */
function reach({ oval, box, line, land, width }, picture) {
  let area = [0, 0, picture.width, picture.height];
  if (oval) area = [oval[0] - oval[2], oval[1] - oval[3], oval[0] + oval[2], oval[1] + oval[3]];
  if (box) area = [box[0], box[1], box[0] + box[2], box[1] + box[3]];
  if (land) area[1] = Math.min(...land);
  if (line) {
    const [xs, ys] = [0, 1].map((axis) => line.map((point) => point[axis]));
    area = [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)];
    area = area.map((edge, i) => (i < 2 ? edge - width : edge + width));
  }
  return [
    Math.max(0, Math.floor(area[0] - 1)),
    Math.max(0, Math.floor(area[1] - 1)),
    Math.min(picture.width, Math.ceil(area[2] + 1)),
    Math.min(picture.height, Math.ceil(area[3] + 1)),
  ];
}

const crcTable = Array.from({ length: 256 }, (_, n) => {
  for (let bit = 0; bit < 8; ++bit) n = n & 1 ? (n >>> 1) ^ 0xedb88320 : n >>> 1;
  return n;
});

function chunk(name, data) {
  const body = Buffer.concat([Buffer.from(name), data]);
  const crc = body.reduce((sum, byte) => crcTable[(sum ^ byte) & 255] ^ (sum >>> 8), -1);
  const whole = Buffer.alloc(body.length + 8);
  whole.writeUInt32BE(data.length, 0);
  body.copy(whole, 4);
  whole.writeInt32BE(~crc, body.length + 4);
  return whole;
}

/** Lays a colour over the pixels from one byte up to another. */
function cover(rows, from, to, colour, alpha) {
  if (alpha === 1) return void rows.fill(colour, from, to);
  for (let at = from; at < to; at += 4) {
    const share = alpha / (alpha + (rows[at + 3] / 255) * (1 - alpha));
    for (let i = 0; i < 3; ++i) rows[at + i] += (colour[i] - rows[at + i]) * share + 0.5;
    rows[at + 3] += (255 - rows[at + 3]) * alpha + 0.5;
  }
}

export function toPng({ width, height, shapes }, madeUpFor) {
  const rowSize = 1 + width * 4; // its first byte says that it has no filter
  const rows = Buffer.alloc(height * rowSize);
  for (const shape of shapes.filter(({ alpha }) => alpha !== 0)) {
    const colour = Buffer.from(`${shape.fill.slice(1)}ff`, 'hex');
    const [left, top, right, bottom] = reach(shape, { width, height });
    for (let y = top; y < bottom; ++y) {
      const row = y * rowSize + 1;
      for (let x = left, end; x < right; x = end) {
        const outside = distance(shape, x + 0.5, y + 0.5, width);
        // Far from the edge, the next pixels are as this one. The distance is only an estimate.
        end = Math.min(right, x + Math.max(1, Math.floor(Math.abs(outside) / 2)));
        const alpha = Math.min(1, 0.5 - outside) * (shape.alpha ?? 1);
        if (alpha > 0) cover(rows, row + x * 4, row + end * 4, colour, alpha);
      }
    }
  }
  const size = Buffer.alloc(13);
  size.writeUInt32BE(width, 0);
  size.writeUInt32BE(height, 4);
  size.set([8, 6, 0, 0, 0], 8);
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 13, 10, 26, 10]);
  const data = zlib.deflateSync(rows);
  const end = Buffer.alloc(0);
  const mark = madeUpFor ? chunk('tEXt', Buffer.from(`made up\0${madeUpFor}`)) : end;
  const chunks = [chunk('IHDR', size), mark, chunk('IDAT', data), chunk('IEND', end)];
  return Buffer.concat([signature, ...chunks]);
}
