/**
 * Runs in the surface's own page: breaks texts into lines, and draws. It is a string because the app's code
 * is compiled on phones, and a page couldn't run it.
 */
export const SURFACE_SCRIPT = `
const pen = document.createElement('canvas').getContext('2d');
const face = ({ size, weight }) => weight + ' ' + size + 'px Inter, sans-serif';

function lineOf(style) {
  pen.font = face(style);
  const { fontBoundingBoxAscent: ascent, fontBoundingBoxDescent: descent } = pen.measureText('x');
  return { ascent, height: ascent + descent };
}

/** As many characters as fit, at least one. */
function fittingPart(characters, fits) {
  let [low, high] = [1, characters.length];
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if (fits(characters.slice(0, middle).join(''))) low = middle;
    else high = middle - 1;
  }
  return low;
}

function breakLines({ text, width, maxLines = Infinity }) {
  const fits = (part) => pen.measureText(part.trimEnd()).width <= width;
  const lines = [];
  for (const paragraph of String(text ?? '').split('\\n')) {
    let line = '';
    for (const word of paragraph.match(/[^ ]+ *| +/g) || []) {
      if (fits(line + word)) {
        line += word;
        continue;
      }
      if (line) lines.push(line.trimEnd());
      line = word;
      while (!fits(line) && lines.length <= maxLines) {
        const characters = Array.from(line);
        const count = fittingPart(characters, fits);
        lines.push(characters.slice(0, count).join(''));
        line = characters.slice(count).join('');
      }
      if (lines.length > maxLines) break;
    }
    lines.push(line.trimEnd());
    if (lines.length > maxLines) break;
  }
  if (lines.length <= maxLines) return lines;
  const last = Array.from(lines[maxLines - 1]);
  while (last.length > 0 && !fits(last.join('') + '…')) last.pop();
  return [...lines.slice(0, maxLines - 1), last.join('').trimEnd() + '…'];
}

function measure(paragraph) {
  const { height } = lineOf(paragraph);
  const lines = breakLines(paragraph);
  return { lines, height: lines.length * height };
}

function outline(canvas, { x, y, width, height, radius = 0 }) {
  canvas.beginPath();
  canvas.moveTo(x + radius, y);
  canvas.arcTo(x + width, y, x + width, y + height, radius);
  canvas.arcTo(x + width, y + height, x, y + height, radius);
  canvas.arcTo(x, y + height, x, y, radius);
  canvas.arcTo(x, y, x + width, y, radius);
  canvas.closePath();
}

const draw = {
  gradient(canvas, { height, from, to }) {
    const fill = canvas.createLinearGradient(0, 0, 0, height);
    fill.addColorStop(0, from);
    fill.addColorStop(1, to);
    canvas.fillStyle = fill;
    canvas.fillRect(0, 0, canvas.canvas.width, height);
  },
  circle(canvas, { x, y, radius, fill }) {
    canvas.beginPath();
    canvas.arc(x, y, radius, 0, 2 * Math.PI);
    canvas.fillStyle = fill;
    canvas.fill();
  },
  box(canvas, shape) {
    outline(canvas, shape);
    if (shape.fill) {
      canvas.fillStyle = shape.fill;
      canvas.fill();
    }
    if (shape.outline) {
      canvas.lineWidth = 3;
      canvas.strokeStyle = shape.outline;
      canvas.stroke();
    }
  },
  logo(canvas, { x, y, size }, logo) {
    if (!logo) return;
    const scale = size / Math.max(logo.width, logo.height);
    const [width, height] = [logo.width * scale, logo.height * scale];
    canvas.drawImage(logo, x + (size - width) / 2, y + (size - height) / 2, width, height);
  },
  text(canvas, shape) {
    const { ascent, height } = lineOf(shape);
    canvas.font = face(shape);
    canvas.fillStyle = shape.colour;
    // Each line in the direction of its own letters, from the left edge all the same.
    shape.lines.forEach((line, i) =>
      canvas.fillText('\\u2068' + line + '\\u2069', shape.x, shape.y + ascent + i * height),
    );
  },
};

const load = (address) =>
  new Promise((resolve) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => resolve(null);
    image.src = address;
  });

const jobs = {
  measure: async ({ paragraphs }) => paragraphs.map(measure),
  async draw({ picture, logo }) {
    const canvas = document.createElement('canvas').getContext('2d');
    Object.assign(canvas.canvas, { width: picture.width, height: picture.height });
    const image = logo && (await load(logo));
    for (const shape of picture.shapes) draw[shape.draw](canvas, shape, image);
    return canvas.canvas.toDataURL('image/png').split(',')[1];
  },
};

host.receive = ({ id, job, ...work }) =>
  jobs[job](work).then(
    (answer) => host.send({ id, answer }),
    (error) => host.send({ id, error: String(error) }),
  );

Promise.allSettled([400, 500, 700].map((weight) => document.fonts.load(face({ size: 34, weight })))).then(() =>
  host.send({ isReady: true }),
);`;
