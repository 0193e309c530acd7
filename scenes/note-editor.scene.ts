import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import { fingers, tapTwice } from './harness/fingers.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { text } from './steps/notes.ts';

const owner = 'owner@example.com';

const PIXEL =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

const photo = (width: number) => `<img src="data:image/png;base64,${PIXEL}" width="${width}"><p></p>`;

const MARK = '7391';

/** Ways in which HTML brings scripts along. Each would write the mark to the console. */
const ATTACKS = [
  '<script>alert(1)</script>',
  '<img src=x onerror=alert(1)>',
  '<svg onload=alert(1)><animate onbegin=alert(1) attributeName=x dur=1s>',
  '<svg><script>alert(1)</script></svg>',
  '<a href="javascript:alert(1)">link 1</a>',
  '<a href="java&#x09;script:alert(1)">link 2</a>',
  '<a href=" &#14; javascript:alert(1)">link 3</a>',
  '<a href="data:text/html,<script>alert(1)</script>">link 4</a>',
  '<iframe srcdoc="<script>alert(1)</script>"></iframe><iframe src="javascript:alert(1)"></iframe>',
  '<details open ontoggle=alert(1)>x</details><video><source onerror=alert(1)></video>',
  '<input autofocus onfocus=alert(1)><body onload=alert(1)>',
  '<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=x onerror=alert(1)&gt;">',
  '<noscript><p title="</noscript><img src=x onerror=alert(1)>"></noscript>',
  '<span style="background:url(javascript:alert(1));color:expression(alert(1))">x</span>',
  '<form action="javascript:alert(1)"><button>link 5</button></form>',
  '<meta http-equiv="refresh" content="0;url=javascript:alert(1)"><base href="javascript:alert(1)//">',
  '<object data="javascript:alert(1)"></object><embed src="javascript:alert(1)">',
  '<img src="javascript:alert(1)"><img src="data:image/svg+xml,<svg onload=alert(1)>">',
].map((attack) => attack.replaceAll('alert(1)', `console.log(${MARK})`));

const cell = (words: string, spans = '') => `<td ${spans}><p>${words}</p></td>`;
/** Tables that would become millions of cells, as the editor fills up every row. */
const HUGE_TABLES = [
  `<table><tr>${cell('a', 'colspan="1000000000"')}</tr><tr>${cell('b')}</tr></table>`,
  `<table><tr>${cell('c', 'colspan="-1000000000"')}${cell('d', 'colspan="1000000000"')}</tr></table>`,
  `<table><tr>${cell('e')}${'<td></td>'.repeat(2000)}</tr>${'<tr></tr>'.repeat(2000)}</table>`,
  `<table><tr>${cell('f', 'colspan="900"')}</tr><tr>${cell('g')}</tr></table>`.repeat(50),
];

const seed: Seed = {
  people: [{ email: owner }],
  notes: [
    { title: 'Tables', owner, richContent: `<p>Start</p>${HUGE_TABLES.join('')}<p>End</p>` },
    { title: 'Attack', owner, richContent: `<p>Start</p>${ATTACKS.join('')}<p>End</p>` },
    {
      title: 'Shop',
      owner,
      richContent:
        '<p># Shop</p><p>- [x] milk</p><table><tbody><tr><td><p>a</p></td></tr></tbody></table><p>Three</p>',
    },
    {
      title: 'Prices',
      owner,
      richContent: '<p>Bread</p><table><tbody><tr><td><p>3.20</p></td></tr></tbody></table>',
    },
    { title: 'Week', owner, richContent: '<p>Empty</p>' },
    { title: 'Wall', owner, richContent: photo(120) },
    { title: 'Visit', owner, richContent: '<p>Monday</p><p>Bring hostas</p><p>Pay</p>' },
    // As its task writes it.
    { title: 'Buns', owner, richContent: '<p>Flour</p>\n<ul>\n<li>Salt</li>\n</ul>' },
    { title: 'New', owner, richContent: '' },
  ],
};

scene('No script in a note’s HTML runs', { as: owner, seed }, async ({ phone, server }) => {
  const marks: string[] = [];
  phone.page.on('console', (message) => {
    if (message.text() === MARK) marks.push(message.text());
  });
  await phone.go(`/blank-note?id=${server.ids.notes.Attack}`);
  await text(phone).getByText('Start').waitFor();
  for (const name of ['link 1', 'link 2', 'link 3', 'link 4', 'link 5']) {
    const link = text(phone).getByText(name);
    if ((await link.count()) > 0) await link.tap();
  }
  await phone.wait(1000);
  expect(marks).toEqual([]);
  // Proves that a script would have been noticed if it had run.
  await text(phone).evaluate((_, mark) => console.log(mark), MARK);
  await expect.poll(() => marks).toEqual([MARK]);
});

scene('A table that claims millions of cells opens with its words', { as: owner, seed }, async (played) => {
  const { phone, server } = played;
  await phone.go(`/blank-note?id=${server.ids.notes.Tables}`);
  await text(phone).getByText('End').waitFor();
  expect(await text(phone).textContent()).toBe(`Startabcde${'fg'.repeat(50)}End`);
});

/** Runs in the editor's page too, and takes away what old web views lack. */
function forgetNewMethods(): void {
  if (window === top) return;
  Reflect.deleteProperty(Object, 'hasOwn');
  for (const name of ['at', 'findLast']) Reflect.deleteProperty(Array.prototype, name);
}

scene('A note is drawn on and formatted', { as: owner, seed }, async ({ phone, server }) => {
  await phone.page.addInitScript(forgetNewMethods);
  const note = async () =>
    (await (await server.signIn(owner)).get(`/api/notes?id=${server.ids.notes.Shop}`)).body;
  await phone.go(`/blank-note?id=${server.ids.notes.Shop}`);
  await text(phone).getByText('Three').waitFor();
  await phone.tap('Switch to drawing mode');
  const line = await text(phone).getByText('Three').boundingBox();
  const { mouse, keyboard } = phone.page;
  await mouse.move(line!.x + 20, line!.y + 5);
  await mouse.down();
  await mouse.move(line!.x + 60, line!.y + 15, { steps: 5 });
  await mouse.up();
  await expect.poll(note).toMatchObject({ drawingData: [{ anchor: { index: 3, key: 'Three' } }] });

  // As the back button of a phone does.
  await keyboard.press('Escape');
  await phone.tap('Markdown formatını zengin metne dönüştür');
  await text(phone).locator('h1').waitFor();
  expect(await text(phone).locator('input').isChecked()).toBe(true);
  expect(await text(phone).locator('table').count()).toBe(1);
  // The drawn line moves along with its words.
  const offset = () =>
    text(phone).evaluate((root) => {
      const line = root.ownerDocument.querySelector('path')!.getBoundingClientRect();
      const words = [...root.children].find(({ textContent }) => textContent === 'Three')!;
      return line.top - words.getBoundingClientRect().top;
    });
  const before = await offset();
  await text(phone).locator('h1').tap();
  await keyboard.press('End');
  await keyboard.press('Enter');
  await keyboard.press('Enter');
  await expect.poll(offset).toBeCloseTo(before, 0);

  await expect.poll(async () => (await note()).richContent).toContain('<p></p><p></p>');
  await phone.wait(1000);
  await phone.leaveApp();
  const { richContent } = await note();
  const elsewhere = await server.signIn(owner);
  await elsewhere.put('/api/notes', { id: server.ids.notes.Shop, richContent: `<p>Zero</p>${richContent}` });
  await phone.returnToApp();
  await text(phone).getByText('Zero').waitFor();
  await expect.poll(offset).toBeCloseTo(before, 0);
  // The caret has stayed in its line.
  await keyboard.type('Beans');
  await expect.poll(async () => (await note()).richContent).toContain('<p></p><p>Beans</p><ul');
});

/** Runs in the page, in one go: React renders only afterwards, as on a busy phone. */
function drawTwoLines(): void {
  for (const clientY of [300, 400]) {
    const send = (type: string, clientX: number, buttons: number) =>
      document
        .elementFromPoint(clientX, clientY)!
        .dispatchEvent(new MouseEvent(type, { bubbles: true, clientX, clientY, buttons }));
    send('mousedown', 80, 1);
    send('mousemove', 200, 1);
    send('mouseup', 200, 0);
  }
}

scene('Quick lines are all kept on a busy phone', { as: owner, seed }, async ({ phone, server }) => {
  const drawn = async () =>
    (await (await server.signIn(owner)).get(`/api/notes?id=${server.ids.notes.Shop}`)).body.drawingData;
  await phone.go(`/blank-note?id=${server.ids.notes.Shop}`);
  await text(phone).getByText('Three').waitFor();
  await phone.tap('Switch to drawing mode');
  await settle(phone.page);
  await phone.page.evaluate(drawTwoLines);
  await expect.poll(drawn).toHaveLength(2);
  // A slip of the finger beside "Undo" loses nothing.
  await phone.tap('Clear drawing');
  await expect.poll(drawn).toHaveLength(0);
  await phone.tap('Undo');
  await expect.poll(drawn).toHaveLength(2);
});

scene('A mark on a photo grows with it', { as: owner, seed }, async ({ phone, server }) => {
  const id = server.ids.notes.Wall!;
  const elsewhere = await server.signIn(owner);
  const drawn = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body.drawingData;
  await phone.go(`/blank-note?id=${id}`);
  await text(phone).locator('img').waitFor();
  await phone.tap('Switch to drawing mode');
  await settle(phone.page);
  const { x, y } = (await text(phone).locator('img').boundingBox())!;
  await fingers(phone.page, [{ at: [{ x: x + 30, y: y + 60 }] }, { at: [{ x: x + 90, y: y + 90 }] }]);
  await expect.poll(drawn).toHaveLength(1);
  await elsewhere.put('/api/notes', { id, richContent: photo(240) });
  await phone.restart({ route: `/blank-note?id=${id}` });
  const line = phone.page.frameLocator('iframe').last().locator('path');
  await expect.poll(async () => (await line.boundingBox())?.width).toBeCloseTo(120, -1);
  expect((await line.boundingBox())!.x).toBeCloseTo(x + 60, -1);
});

scene('Marks stay with their words when a list is begun below', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const id = server.ids.notes.Visit!;
  const elsewhere = await server.signIn(owner);
  const words = () => text(phone).getByText('Bring hostas');
  await phone.go(`/blank-note?id=${id}`);
  await words().waitFor();
  await phone.tap('Switch to drawing mode');
  await settle(phone.page);
  const { x, y } = (await words().boundingBox())!;
  await fingers(phone.page, [{ at: [{ x: x + 5, y: y + 10 }] }, { at: [{ x: x + 90, y: y + 20 }] }]);
  await expect
    .poll(async () => (await elsewhere.get(`/api/notes?id=${id}`)).body.drawingData)
    .toHaveLength(1);
  // As the note's task writes it.
  const richContent = '<p>Monday<br>Bring hostas<br>Pay</p>\n<ul>\n<li>Gloves</li>\n</ul>';
  await elsewhere.put('/api/notes', { id, richContent });
  await phone.restart({ route: `/blank-note?id=${id}` });
  await text(phone).getByText('Gloves').waitFor();
  // The three lines are one block now.
  const lines = (await words().boundingBox())!;
  const mark = phone.page.frameLocator('iframe').last().locator('path');
  await expect
    .poll(async () => (await mark.boundingBox())!.y - lines.y - lines.height / 3)
    .toBeCloseTo(10, -1);
});

scene('Marks below a heading of three lines stay', { as: owner, seed }, async ({ phone, server }) => {
  const id = server.ids.notes.Week!;
  const richContent = '<h2>Menu<br>for<br>May</h2><p>Tea</p><p>Cake</p><p>Tea</p>';
  // On the second "Tea": the heading counts as one block.
  const anchor = { index: 3, key: 'Tea', top: 0 };
  const mark = { color: '#E36A7E', width: 4, points: [20, 60].map((x) => ({ x, y: 0 })), anchor };
  await (await server.signIn(owner)).put('/api/notes', { id, richContent, drawingData: [mark] });
  await phone.go(`/blank-note?id=${id}`);
  const page = phone.page.frameLocator('iframe').last();
  const top = async (part: string) => (await page.locator(part).last().boundingBox())!.y;
  await expect.poll(async () => (await top('path')) - (await top('p'))).toBeCloseTo(0, -1);
});

scene('A drawing from a wider phone is shown whole', { as: owner, seed }, async ({ phone, server }) => {
  const id = server.ids.notes.Week!;
  const elsewhere = await server.signIn(owner);
  const width = phone.page.viewportSize()!.width;
  const wall = { color: '#E36A7E', width: 4, points: [0, 2 * width].map((x) => ({ x, y: 200 })) };
  await elsewhere.put('/api/notes', { id, drawingData: [wall] });
  await phone.go(`/blank-note?id=${id}`);
  const shownOn = (surface: Pick<typeof phone.page, 'locator'>) => async () =>
    (await surface.locator(`path[stroke="${wall.color}"]`).boundingBox())?.width;
  await expect.poll(shownOn(phone.page.frameLocator('iframe').last())).toBeCloseTo(width, -1);
  await phone.tap('Switch to drawing mode');
  await expect.poll(shownOn(phone.page)).toBeCloseTo(width, -1);
  await phone.page.evaluate(drawTwoLines);
  const drawn = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body.drawingData;
  await expect.poll(drawn).toHaveLength(3);
  // What is drawn here keeps its place in the drawing on the wider phone.
  expect(await drawn()).toMatchObject([wall, ...[1, 2].map(() => ({ points: [{ x: 160 }, { x: 400 }] }))]);
});

scene(
  'Whoever begins to write or draw has the newest version, though the note was open',
  { as: owner, seed },
  async ({ phone, server }) => {
    const id = server.ids.notes.Week!;
    const elsewhere = await server.signIn(owner);
    const note = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body;
    await phone.go(`/blank-note?id=${id}`);
    await text(phone).getByText('Empty').waitFor();
    await settle(phone.page);
    const above = '<p>New</p>'.repeat(40);
    await elsewhere.put('/api/notes', { id, richContent: `${above}<p>Empty</p><p>Full</p>` });
    await text(phone).getByText('Empty').tap();
    await text(phone).getByText('Full').waitFor();
    // The line is still in sight.
    expect((await text(phone).getByText('Empty').boundingBox())?.y).toBeLessThan(800);
    await phone.page.keyboard.press('End');
    await phone.page.keyboard.type(' shelves');
    await expect.poll(note).toMatchObject({ richContent: `${above}<p>Empty shelves</p><p>Full</p>` });

    await elsewhere.put('/api/notes', { id, drawingData: [{ ...line, color: '#E36A7E' }] });
    await phone.tap('Switch to drawing mode');
    await phone.page.locator('path[stroke="#E36A7E"]').waitFor({ state: 'attached' });
    await phone.page.evaluate(drawTwoLines);
    await expect.poll(async () => (await note()).drawingData).toHaveLength(3);
  },
);

scene('A note goes on below its last table, and gets another name', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const { page } = phone;
  await phone.go(`/blank-note?id=${server.ids.notes.Prices}`);
  await text(phone).locator('table').waitFor();
  await settle(page);
  const table = (await text(phone).locator('table').boundingBox())!;
  await page.touchscreen.tap(table.x + 100, table.y + table.height + 80);
  // Somebody else's change doesn't move the caret into the table.
  await phone.leaveApp();
  const elsewhere = await server.signIn(owner);
  const id = server.ids.notes.Prices!;
  const { richContent } = (await elsewhere.get(`/api/notes?id=${id}`)).body;
  await elsewhere.put('/api/notes', { id, richContent: richContent.replace('Bread', 'Dark bread') });
  await phone.returnToApp();
  await text(phone).getByText('Dark bread').waitFor();
  await page.keyboard.type('Rolls');
  await text(phone).locator('table ~ p, .tableWrapper ~ p').getByText('Rolls').waitFor();

  await phone.tap('Edit note title');
  // The old name is selected a moment after the tap.
  await settle(page);
  await page.keyboard.type('Price list');
  await page.keyboard.press('Enter');
  await page.getByText('Price list', { exact: true }).waitFor();
});

const DOT = { name: 'dot.png', mimeType: 'image/png', buffer: Buffer.from(PIXEL, 'base64') };

async function choosePhoto(phone: Phone, file = DOT): Promise<void> {
  const chooser = phone.page.waitForEvent('filechooser');
  await phone.tap('Add a photo to note');
  await (await chooser).setFiles(file);
}

scene('A photo is added, removed and brought back', { as: owner, seed }, async ({ phone, server }) => {
  const elsewhere = await server.signIn(owner);
  const note = async () => (await elsewhere.get(`/api/notes?id=${server.ids.notes.Shop}`)).body;
  const photo = text(phone).locator('img');
  await phone.go(`/blank-note?id=${server.ids.notes.Shop}`);
  await text(phone).getByText('Three').waitFor();
  await choosePhoto(phone, {
    name: 'plan.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from('%PDF-1.4'),
  });
  await phone.sees(/^Could not add photo/);
  await phone.tap('Tamam');
  await choosePhoto(phone);
  // A phone with little memory ends the editor's page meanwhile, and loads it again.
  const page = phone.page.locator('iframe');
  const html = await page.evaluate((frame: HTMLIFrameElement) => {
    const { srcdoc } = frame;
    frame.srcdoc = '';
    return srcdoc;
  });
  await phone.tap('Add');
  await phone.wait(500);
  await page.evaluate((frame: HTMLIFrameElement, srcdoc) => Object.assign(frame, { srcdoc }), html);
  await photo.waitFor();
  await expect.poll(async () => (await note()).images).toHaveLength(1);
  const { images, richContent } = await note();
  expect(richContent).toMatch(new RegExp(`<img src="[^"]*${images[0]}"><p></p>$`));
  // A device keeps what it has fetched, for when there is no connection.
  const { requests } = await server.control.requests();
  expect(requests).toContainEqual(expect.objectContaining({ method: 'GET', path: images[0] }));

  // The first tap selects the photo, the second opens it.
  await photo.tap();
  await phone.wait(700);
  await photo.tap();
  // Two taps bring it closer, and a single one closes it.
  const viewed = phone.page.locator('[role=dialog] img');
  const width = async () => (await viewed.boundingBox())?.width;
  await settle(phone.page);
  const whole = await width();
  await tapTwice(phone.page, viewed);
  await expect.poll(width).toBeCloseTo(whole! * 2.5, 0);
  await viewed.tap();
  await viewed.waitFor({ state: 'hidden' });
  await photo.tap();
  // Cancelling leaves the photo open.
  await phone.tap('Delete photo');
  await phone.tap('Cancel');
  await phone.tap('Delete photo');
  await phone.tap('Delete');
  await phone.sees('Photo deleted');
  expect(await photo.count()).toBe(0);
  await phone.tap('Undo');
  await photo.waitFor();
  await phone.wait(2000);
  expect(await note()).toMatchObject({ images, richContent });
});

scene('A photo that fails leaves its note as it was', { as: owner, seed }, async ({ phone, server }) => {
  const colleague = await server.signIn(owner);
  await phone.go('/notes');
  await phone.tap('Buns');
  await text(phone).getByText('Flour').tap();
  await phone.page.keyboard.press('Home');
  await phone.page.keyboard.press('ArrowRight');
  await phone.goOffline();
  await choosePhoto(phone);
  await phone.tap('Add');
  await phone.sees(/^Could not add photo/);
  await phone.tap('Tamam');
  await colleague.put('/api/notes', { id: server.ids.notes.Buns, richContent: '<p>Theirs</p>' });
  await phone.comeBack();
  // Nobody is asked about a text in which only the colleague has written.
  await text(phone).getByText('Theirs').waitFor();
});

const pasted = (html: string, plain: string) => ({ 'text/html': html, 'text/plain': plain });

const pasteInto = (phone: Phone, content: Record<string, string>) =>
  text(phone).evaluate((root, types) => {
    const clipboardData = new DataTransfer();
    for (const [type, data] of Object.entries(types)) clipboardData.setData(type, data);
    root.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  }, content);

/** Pastes a large picture: as a file, in HTML, or as both, as browsers do it. */
const pasteScreenshot = (phone: Phone, { inHtml = false, asFile = false }) =>
  text(phone).evaluate(
    async (root, forms) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 200, height: 200 });
      const pen = canvas.getContext('2d')!;
      const noise = pen.createImageData(200, 200);
      for (const place of noise.data.keys()) noise.data[place] = place % 4 === 3 ? 255 : Math.random() * 256;
      pen.putImageData(noise, 0, 0);
      const file = await new Promise<Blob | null>((done) => canvas.toBlob(done));
      const clipboardData = new DataTransfer();
      if (forms.inHtml) clipboardData.setData('text/html', `<img src="${canvas.toDataURL()}">`);
      if (forms.asFile) clipboardData.items.add(new File([file!], 'image.png', { type: 'image/png' }));
      root.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
    },
    { inHtml, asFile },
  );

/** The server gets no photo until the returned function is called. */
async function holdPhotos(phone: Phone): Promise<() => void> {
  let store = () => {};
  const isStored = new Promise<void>((done) => {
    store = done;
  });
  await phone.page.route('**/api/files', async (route) => {
    if (route.request().method() === 'POST') await isStored;
    await route.continue();
  });
  return store;
}

scene(
  'Pasted screenshots become photos, and what is written on is saved',
  { as: owner, seed },
  async (stage) => {
    const { phone, server } = stage;
    const elsewhere = await server.signIn(owner);
    const note = async () => {
      const { body } = await elsewhere.get(`/api/notes?id=${server.ids.notes.Shop}`);
      return { photos: body.images.length, end: body.richContent.split('<p># Shop</p>')[1] };
    };
    await phone.go(`/blank-note?id=${server.ids.notes.Shop}`);
    await text(phone).getByText('# Shop').tap();
    await phone.page.keyboard.press('End');
    let end = '';
    for (const [place, form] of [
      { inHtml: true },
      { asFile: true },
      { inHtml: true, asFile: true },
    ].entries()) {
      await pasteScreenshot(phone, form);
      await phone.page.keyboard.type(`Platform ${place}`);
      end += `<img src="[^"]*/api/files/\\w+"><p>Platform ${place}</p>`;
      await expect.poll(note).toEqual({ photos: place + 1, end: expect.stringMatching(`^${end}<p>- `) });
    }

    await phone.goOffline();
    await pasteScreenshot(phone, { inHtml: true });
    await phone.sees(/^Could not add photo/);
    // Nothing has taken the keyboard.
    await phone.page.keyboard.type('At 9:15');
    await phone.comeBack();
    await expect.poll(note).toMatchObject({ photos: 3, end: expect.stringMatching(/At 9:15<\/p><p>- /) });
    expect(await text(phone).locator('img').count()).toBe(3);
  },
);

scene('A pasted photo that fails takes neither the caret nor undo', { as: owner, seed }, async (stage) => {
  const { phone } = stage;
  const { keyboard } = phone.page;
  let fail = () => {};
  const hasFailed = new Promise<void>((done) => {
    fail = done;
  });
  await phone.page.route('**/api/files', async (route) => {
    if (route.request().method() !== 'POST') return route.continue();
    await hasFailed;
    await route.fulfill({ status: 500, json: {} });
  });
  await phone.go('/notes');
  await phone.tap('Week');
  const lines = () => text(phone).locator('p').allTextContents();
  await text(phone).getByText('Empty').tap();
  for (const key of ['End', 'Enter']) await keyboard.press(key);
  await keyboard.type('Rolls');
  await pasteScreenshot(phone, { asFile: true });
  await text(phone).locator('img').waitFor();
  // So soon after the first one, a browser would take this tap for the second half of a double tap.
  await phone.wait(400);
  await text(phone).getByText('Empty').tap();
  await keyboard.press('End');
  fail();
  await phone.sees(/^Could not add photo/);
  await keyboard.type('!');
  expect((await lines()).filter(Boolean)).toEqual(['Empty!', 'Rolls']);
  for (let i = 0; i < 4; i += 1) await keyboard.press('Control+z');
  expect((await lines()).filter(Boolean)).toEqual(['Empty']);
});

scene('A removed picture can come back, also while it is stored', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const { clock, keyboard } = phone.page;
  const elsewhere = await server.signIn(owner);
  const id = server.ids.notes.Week;
  const files = async () =>
    (await elsewhere.get(`/api/files?taskId=note:${id}`)).body.map(({ name }: { name: string }) => name);
  /** The stored pictures that the app has found removed. Until then, its requests wait: the clock can't be set. */
  const removed = () =>
    phone.page.evaluate(() => {
      const key = Object.keys(localStorage).find((name) => name.startsWith('vemra:photo-deletions'));
      return key ? JSON.parse(localStorage.getItem(key)!) : [];
    });
  await clock.install();
  await phone.go('/notes');
  await phone.tap('Week');
  await text(phone).getByText('Empty').tap();
  await keyboard.press('End');
  const removeOne = async () => {
    const store = await holdPhotos(phone);
    await pasteScreenshot(phone, { asFile: true });
    await text(phone).locator('img[data-persisted-src^=pasted]').waitFor();
    // Undo takes back as one what was done at once.
    await phone.wait(1000);
    for (const key of ['Backspace', 'Backspace']) await keyboard.press(key);
    return store;
  };
  (await removeOne())();
  await expect.poll(removed).toHaveLength(1);
  await clock.fastForward('01:00');
  await keyboard.press('Control+z');
  const kept = await files();
  const images = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body.images;
  await expect.poll(images).toHaveLength(1);

  const photo = text(phone).locator('img');
  await photo.tap();
  await phone.wait(700);
  await photo.tap();
  await phone.tap('Delete photo');
  await phone.tap('Delete');
  await expect.poll(images).toEqual([]);
  // The offer to take it back goes by itself.
  await phone.missesText('Photo deleted');
  await phone.wait(1000);
  await phone.tap('Undo');
  await expect.poll(images).toHaveLength(1);
  expect(await files()).toEqual(kept);

  await text(phone).getByText('Empty').tap();
  await keyboard.press('End');
  const store = await removeOne();
  await phone.goBack();
  await phone.sees('My Notes');
  store();
  await expect.poll(removed).toHaveLength(2);
  await clock.fastForward('24:00:00');
  await expect.poll(files).toEqual(kept);
  // Nobody is told that a picture couldn't be added which they have removed.
  await phone.missesText(/^Could not add photo/);
});

scene('With a mouse, pictures land where they are put', { as: owner, seed, mouse: true }, async (stage) => {
  const { phone, server } = stage;
  const { keyboard } = phone.page;
  const elsewhere = await server.signIn(owner);
  const html = async () =>
    (await elsewhere.get(`/api/notes?id=${server.ids.notes.New}`)).body.richContent as string;
  const photo = '<img src="[^"]*/api/files/\\w+">';
  await phone.go(`/blank-note?id=${server.ids.notes.New}`);
  await text(phone).click();
  await pasteScreenshot(phone, { asFile: true });
  await keyboard.type('Rolls');
  await keyboard.press('Enter');
  await keyboard.type('Cake');
  await expect.poll(html).toMatch(new RegExp(`^${photo}<p>Rolls</p><p>Cake</p>$`));

  await text(phone)
    .getByText('Rolls')
    .evaluate((line, pixel) => {
      const dataTransfer = new DataTransfer();
      const content = Uint8Array.from(atob(pixel), (letter) => letter.charCodeAt(0));
      dataTransfer.items.add(new File([content], 'a.png', { type: 'image/png' }));
      const { left, top } = line.getBoundingClientRect();
      const place = { clientX: left + 15, clientY: top + 10 };
      line.dispatchEvent(new DragEvent('drop', { dataTransfer, ...place, bubbles: true, cancelable: true }));
    }, PIXEL);
  await keyboard.type('Pie');
  await expect.poll(html).toMatch(new RegExp(`^${photo}<p>Rolls</p>${photo}<p>Pie</p><p>Cake</p>$`));
});

scene('In a note of two, every word and photo stays where it was put', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const { keyboard } = phone.page;
  const colleague = await server.signIn(owner);
  const id = server.ids.notes.Week!;
  const html = async () => (await colleague.get(`/api/notes?id=${id}`)).body.richContent as string;
  /** Somebody else changes the note while this phone is in another app. */
  const meanwhile = async (change: (html: string) => string, news: string) => {
    await phone.leaveApp();
    await colleague.put('/api/notes', { id, richContent: change(await html()) });
    await phone.returnToApp();
    await text(phone).getByText(news).waitFor();
  };
  await phone.go('/notes');
  await phone.tap('Week');
  await text(phone).getByText('Empty').tap();
  await keyboard.press('Control+a');
  await pasteInto(phone, { 'text/plain': 'Bread\nRolls\nCake\nPie' });
  await expect.poll(html).toContain('Pie');
  await meanwhile((old) => old.replace('Bread', 'Dark bread'), 'Dark bread');
  // Undoing what was pasted would take the colleague's word back.
  await keyboard.press('Control+z');

  const store = await holdPhotos(phone);
  await text(phone).getByText('Rolls').tap();
  await keyboard.press('End');
  await choosePhoto(phone);
  await phone.tap('Add');
  await text(phone).locator('img').waitFor();
  await text(phone).getByText('Cake').tap();
  await keyboard.press('End');
  await keyboard.type(' with ch');
  await expect.poll(html).toContain('with ch');
  await meanwhile((old) => old.replace('Dark', 'Very dark').replace('Pie', 'Apple pie'), 'Apple pie');
  await keyboard.type('erries');
  await phone.goBack();
  await phone.sees('My Notes');
  store();
  const photo = '<img src="[^"]*/api/files/\\w+">';
  await expect
    .poll(html)
    .toMatch(
      new RegExp(
        `^<p>Very dark bread</p><p>Rolls</p>${photo}<p></p><p>Cake with cherries</p><p>Apple pie</p>$`,
      ),
    );
});

scene('What is pasted keeps its form', { as: owner, seed }, async ({ phone, server }) => {
  await phone.go(`/blank-note?id=${server.ids.notes.Shop}`);
  const body = text(phone);
  await body.getByText('Three').tap();
  const paste = (content: Record<string, string>) => pasteInto(phone, content);

  const cells = `<table><tr><td>Bread - dark</td>${'<td>Wednesday</td>'.repeat(8)}</tr></table>`;
  await paste(pasted(cells, 'Bread - dark\t2'));
  await body.getByRole('cell', { name: 'Bread - dark' }).waitFor();
  await phone.page.keyboard.type('Below');
  await body.locator('> p', { hasText: /^Below$/ }).waitFor();
  // A wide table scrolls by itself, and doesn't push the text aside.
  expect(await body.evaluate(({ parentElement: page }) => page!.scrollWidth - page!.clientWidth)).toBe(0);

  await body.getByRole('cell', { name: 'a', exact: true }).tap();
  await paste(pasted('<table><tr><td>Eggs</td><td>12</td></tr></table>', 'Eggs\t12'));
  await phone.page.keyboard.type(' pieces');
  for (const name of ['Eggs', '12 pieces']) await body.getByRole('cell', { name, exact: true }).waitFor();

  await phone.page.keyboard.press('Control+End');
  const letter =
    '<b style="font-weight:normal"><p>1. <span style="color:#111;font-weight:700">Hall</span></p></b>' +
    `<img src="file:///C:/Users/ada/plan.png"><img src="data:image/png;base64,${PIXEL}">`;
  await paste(pasted(letter, '1. Hall'));
  const hall = body.locator('strong', { hasText: 'Hall' });
  const colorOf = (element: Element) => getComputedStyle(element).color;
  expect(await hall.evaluate(colorOf)).toBe(await body.evaluate(colorOf));
  expect(await body.locator('img').count()).toBe(0);

  await phone.page.keyboard.press('Control+End');
  await phone.page.keyboard.press('Enter');
  const source =
    '<b style="font-weight:normal"><span>- </span><span style="font-weight:700">**Salt**</span></b>';
  await paste(pasted(source, '- **Salt**'));
  await body.locator('li strong', { hasText: /^Salt$/ }).waitFor();

  const ticks = (word: string) => body.locator('li[data-checked]', { hasText: word }).locator('input');
  const boxes = '<ul><li><input type="checkbox" checked> Oil</li><li><input type="checkbox"> Rice</li></ul>';
  // Some documents draw their checkboxes.
  const item = (word: string, state: string) =>
    `<li role="checkbox"><img src="data:image/png;base64,${PIXEL.repeat(4)}" alt="${state}" aria-roledescription="checkbox"><p>${word}</p></li>`;
  const drawn = `<ul>${item('Flour', 'checked')}${item('Yeast', 'unchecked')}</ul>`;
  for (const [content, words] of [
    [pasted(boxes, 'Oil'), ['Oil', 'Rice']],
    [pasted(drawn, 'Flour\nYeast'), ['Flour', 'Yeast']],
    [{ 'text/plain': '- [x] Tea\n- [ ] Figs\n-' }, ['Tea', 'Figs']],
  ] as const) {
    for (const key of ['Control+End', 'Enter', 'Enter']) await phone.page.keyboard.press(key);
    await paste(content);
    await ticks(words[1]).waitFor();
    expect(await Promise.all(words.map((word) => ticks(word).isChecked()))).toEqual([true, false]);
  }
  // In a list, each pasted line and item can be ticked by itself. The first one fills the empty item.
  await paste({ 'text/plain': 'Dill\n\nMint' });
  await phone.page.keyboard.press('Enter');
  await paste({ 'text/plain': '- Leek\n- Kale' });
  await ticks('Kale').waitFor();
  const items = await body.locator('li[data-checked] > div').allInnerTexts();
  expect(items.slice(-4)).toEqual(['Dill', 'Mint', 'Leek', 'Kale']);
  // A hidden copy of a task would grow with each letter, and a phone's keyboard would lose its place.
  expect((await body.innerText()).match(/Figs/g)).toHaveLength(1);

  for (const key of ['Control+End', 'Enter', 'Enter']) await phone.page.keyboard.press(key);
  await phone.page.keyboard.type('``` ');
  await paste({ 'text/plain': '# bake **all**' });
  await body.locator('pre', { hasText: '# bake **all**' }).waitFor();

  // Lines don't scroll sideways: a table is drawn on as others first see it.
  const wide = body.locator('.tableWrapper').last();
  const aside = () => wide.evaluate(({ scrollLeft }) => scrollLeft);
  expect(await aside()).toBeGreaterThan(0);
  await phone.tap('Switch to drawing mode');
  await expect.poll(aside).toBe(0);
});

scene('Text keeps its lines when it is copied and pasted', { as: owner, seed }, async ({ phone, server }) => {
  await phone.go(`/blank-note?id=${server.ids.notes.Prices}`);
  await text(phone).getByText('Bread').tap();
  await phone.page.keyboard.press('End');
  await pasteInto(phone, { 'text/plain': ' and\r\n\r\n  rolls' });
  await phone.page.keyboard.press('Enter');
  // As a phone's keyboard does it, from its own clipboard.
  for (const typed of ['Jam\nHoney', ' ']) await phone.page.keyboard.insertText(typed);
  await pasteInto(phone, { 'text/plain': '2 - 3' });
  await phone.page.keyboard.press('Enter');
  await pasteInto(phone, pasted('<ul><li>Salt</li><li>Oil</li></ul>', 'Salt\nOil'));
  const letter = '<div>Tea</div><div><br></div><p>Figs</p><br /><br /><p>Rice</p>';
  for (const key of ['Enter', 'Enter']) await phone.page.keyboard.press(key);
  await pasteInto(phone, pasted(letter, 'Tea\n\nFigs\n\n\nRice'));
  await phone.page.keyboard.press('Control+a');
  const copied = await text(phone).evaluate((root) => {
    const clipboardData = new DataTransfer();
    root.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true, cancelable: true }));
    return clipboardData.getData('text/plain');
  });
  expect(copied).toBe('Bread and\n\n  rolls\nJam\nHoney 2 - 3\nSalt\nOil\nTea\n\nFigs\n\n\nRice\n3.20');
});

scene('A note that is too long says so, also when it is opened again', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const route = `/blank-note?id=${server.ids.notes.Shop}`;
  await phone.go(route);
  await text(phone).getByText('Three').tap();
  await pasteInto(phone, { 'text/plain': 'All about bread.\n'.repeat(2500) });
  await phone.sees(/^Notes can be up to 50,000 characters/);
  await phone.leaveApp();
  await phone.restart({ route });
  await phone.sees(/^Notes can be up to 50,000 characters/);
  // It can be removed all the same. Who restores it finds what was never saved.
  await phone.tap('Open note actions');
  await phone.tap('Delete');
  await phone.tap('Move to Trash');
  await phone.sees('Note deleted');
  const elsewhere = await server.signIn(owner);
  await elsewhere.patch('/api/notes', { id: server.ids.notes.Shop, action: 'restore' });
  await phone.go(route);
  await phone.sees(/^Notes can be up to 50,000 characters/);
  await text(phone).getByText('milk').tap();
  await phone.page.keyboard.press('Control+a');
  await phone.page.keyboard.type('Bread');
  await phone.missesText(/^Notes can be up to/);
});

const WIDE = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="300" height="150"><rect width="300" height="150" fill="teal"/></svg>')}`;
const line = { color: '#25282D', width: 4, points: [{ x: 1, y: 1 }] };
const damagedLine = { ...line, points: undefined } as unknown as typeof line;
const formatted: Seed = {
  people: [{ email: owner }],
  notes: [
    {
      title: 'Trip',
      owner,
      richContent: `<p>Day one</p><p></p><img src="${WIDE}" width="200"><p></p>`,
      drawingData: [damagedLine, line],
    },
  ],
};

scene('A photo is pinched and dragged to another size', { as: owner, seed: formatted }, async (stage) => {
  const { phone, server } = stage;
  const width = async () => {
    const { body } = await (await server.signIn(owner)).get(`/api/notes?id=${server.ids.notes.Trip}`);
    return Number(/width="(\d+)"/.exec(body.richContent)?.[1]);
  };
  await phone.go(`/blank-note?id=${server.ids.notes.Trip}`);
  const photo = text(phone).locator('img');
  await photo.waitFor();
  await settle(phone.page);
  const box = (await photo.boundingBox())!;
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  const apart = (by: number) => ({ at: [-by / 2, by / 2].map((dx) => ({ x: x + dx, y })) });
  await fingers(phone.page, [100, 90, 70, 50].map(apart));
  await expect.poll(width).toBe(100);

  const handle = phone.page.frameLocator('iframe').last().locator('.handle');
  const grip = (await handle.boundingBox())!;
  const from = { x: grip.x + 15, y: grip.y + 15 };
  await fingers(
    phone.page,
    [0, 20, 40, 60].map((by) => ({ at: [{ x: from.x + by, y: from.y }] })),
  );
  await expect.poll(width).toBe(160);
  // A damaged line in the drawing doesn't hide the others.
  expect(await phone.page.frameLocator('iframe').last().locator('path').count()).toBe(1);
  expect(phone.faults()).toEqual([]);
});

scene(
  'Links and headings are made with the bar',
  { as: owner, seed: formatted },
  async ({ phone, server }) => {
    const html = async () =>
      (await (await server.signIn(owner)).get(`/api/notes?id=${server.ids.notes.Trip}`)).body.richContent;
    await phone.go(`/blank-note?id=${server.ids.notes.Trip}`);
    await text(phone).getByText('Day one').tap();
    await phone.tap('Heading');
    await phone.tap('Heading 2');
    await text(phone).locator('h2').waitFor();
    await text(phone).getByText('Day one').dblclick();
    await phone.tap('Link');
    await phone.type('Link address', 'example.org/map');
    await phone.tap('Done');
    await expect.poll(html).toMatch(/<h2>.*<a href="https:\/\/example.org\/map">\w+<\/a>.*<\/h2>/);

    // A phone takes the selection away when the field for the address gets the focus.
    await text(phone)
      .locator('h2')
      .dblclick({ position: { x: 8, y: 8 } });
    await phone.tap('Link');
    await text(phone).evaluate((editor) => {
      editor.focus();
      getSelection()!.collapseToEnd();
    });
    await settle(phone.page);
    await phone.type('Link address', 'example.org/day');
    await phone.tap('Done');
    await expect.poll(html).toMatch(/<h2><a href="https:\/\/example.org\/day">Day<\/a>/);

    // Where no words are selected any more, the address becomes the link's text.
    await phone.tap('Link');
    await text(phone).locator('p').first().tap();
    // The editor reads the new selection only after the touch, and not once the field has the focus.
    await settle(phone.page);
    await phone.type('Link address', 'example.org');
    await phone.tap('Done');
    await expect.poll(html).toContain('<a href="https://example.org">example.org</a>');
  },
);

scene('A word stays whole when its line becomes a list', { as: owner, seed }, async ({ phone, server }) => {
  await phone.go(`/blank-note?id=${server.ids.notes.Week}`);
  await text(phone).getByText('Empty').tap();
  const keyboard = await phone.page.context().newCDPSession(phone.page);
  const write = (word: string) =>
    keyboard.send('Input.imeSetComposition', { text: word, selectionStart: 4, selectionEnd: 4 });
  await write('Rice');
  await text(phone).getByText('Rice').waitFor();
  // The button leaves the focus in the text there. When that gets it anew, a phone's keyboard begins a new word.
  const beginsAnew = await text(phone).evaluate((editor) => {
    let isNew = false;
    editor.addEventListener('focus', () => {
      isNew = true;
    });
    window.host.receive({ type: 'format', format: 'bulletList' });
    return isNew;
  });
  await write(beginsAnew ? ' now' : 'Rice now');
  await text(phone)
    .locator('li', { hasText: /^EmptyRice now$/ })
    .waitFor();
});

scene(
  'The line that somebody taps stays above the keyboard',
  {
    as: owner,
    seed: {
      people: [{ email: owner }],
      notes: [
        {
          title: 'Long',
          owner,
          richContent: Array.from({ length: 60 }, (_, i) => `<p>Line ${i}.</p>`).join(''),
        },
      ],
    },
  },
  async ({ phone, server }) => {
    await phone.go(`/blank-note?id=${server.ids.notes.Long}`);
    // A tap through the splash would scroll the line to the top.
    await settle(phone.page);
    const line = text(phone).getByText('Line 16.');
    await line.tap();
    await settle(phone.page);
    const { width, height } = phone.page.viewportSize()!;
    for (let keyboard = 20; keyboard <= 320; keyboard += 60)
      await phone.page.setViewportSize({ width, height: height - keyboard });
    const endOf = async (element: typeof line) => {
      const { y, height } = (await element.boundingBox())!;
      return y + height;
    };
    await expect.poll(() => endOf(line)).toBeLessThan(await endOf(phone.page.locator('iframe').last()));

    // Whoever has scrolled away from the caret stays there.
    const last = text(phone).getByText('Line 59.');
    await last.scrollIntoViewIfNeeded();
    await phone.page.setViewportSize({ width, height: height - 340 });
    await settle(phone.page);
    expect(await endOf(last)).toBeLessThan(height);
  },
);

const task = (words: string) => `<li data-type="taskItem" data-checked="false"><p>${words}</p></li>`;

scene(
  'Ticking tasks in a note leaves the keyboard closed',
  {
    as: owner,
    seed: {
      people: [{ email: owner }],
      notes: [
        {
          title: 'Market',
          owner,
          richContent: `<p>Buy</p><ul data-type="taskList">${['Milk', 'Rye', 'Oil'].map(task).join('')}</ul>`,
        },
      ],
    },
  },
  async ({ phone, server }) => {
    await phone.go(`/blank-note?id=${server.ids.notes.Market}`);
    await text(phone).waitFor();
    await settle(phone.page);
    const note = async () =>
      (await (await server.signIn(owner)).get(`/api/notes?id=${server.ids.notes.Market}`)).body.richContent;
    const tick = (place: number) => text(phone).getByRole('checkbox').nth(place).tap();
    // A phone opens its keyboard for a text that gets the focus, and at each tap that the page leaves to it.
    const hasFocus = () => text(phone).evaluate((root) => root === document.activeElement);
    await text(phone).evaluate((root) => {
      root.addEventListener('mousedown', () => {
        document.title = 'tapped';
      });
    });
    await tick(1);
    await tick(2);
    await expect.poll(note).toMatch(/"false".*Milk.*"true".*Rye.*"true".*Oil/);
    expect(await hasFocus()).toBe(false);
    expect(await text(phone).evaluate(() => document.title)).toBe('');

    await text(phone).getByText('Buy').tap();
    await tick(0);
    await tick(2);
    await expect.poll(note).toMatch(/"true".*Milk.*"true".*Rye.*"false".*Oil/);
    expect(await hasFocus()).toBe(true);

    // A finger that only stops the rolling page.
    const box = text(phone).getByRole('checkbox').first();
    await box.evaluate((target) => {
      const changedTouches = [new Touch({ identifier: 0, target })];
      document.dispatchEvent(new Event('scroll'));
      target.dispatchEvent(new TouchEvent('touchstart', { bubbles: true, touches: changedTouches }));
      target.dispatchEvent(new TouchEvent('touchend', { bubbles: true, cancelable: true, changedTouches }));
    });
    expect(await box.isChecked()).toBe(true);
  },
);
