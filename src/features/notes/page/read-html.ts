/**
 * The markdown parser puts a checkbox at the start of a list item, but the editor only knows checkboxes in
 * task lists. Converts such lists, so that no tick gets lost.
 */
function markTasks(body: HTMLElement): void {
  for (const box of body.querySelectorAll<HTMLInputElement>('li input[type="checkbox"]')) {
    // Null if an earlier box has converted this list already, and removed this box.
    const item = box.closest('li');
    const list = item?.parentElement;
    if (!list || item.dataset.type) continue;
    for (const each of list.children) {
      if (!(each instanceof HTMLLIElement)) continue;
      const own = [...each.querySelectorAll<HTMLInputElement>('input[type="checkbox"]')].find(
        (input) => input.closest('li') === each,
      );
      each.dataset.type = 'taskItem';
      each.dataset.checked = String(!!own?.hasAttribute('checked'));
      const next = own?.nextSibling;
      if (next?.nodeType === Node.TEXT_NODE) next.nodeValue = next.nodeValue!.trimStart();
      own?.remove();
      const content = document.createElement('div');
      content.append(...each.childNodes);
      each.append(content);
    }
    const tasks = document.createElement('ul');
    tasks.dataset.type = 'taskList';
    tasks.append(...list.childNodes);
    list.replaceWith(tasks);
  }
}

/**
 * The most cells that the tables of a note come to. The editor makes all rows as long as the longest, so a few
 * letters can ask for millions of cells. Typed tables are far smaller: a note is too short for more.
 */
const MOST_CELLS = 10_000;

function cellsIn({ rows }: HTMLTableElement): number {
  const lengths = Array.from(rows, () => 0);
  const span = (cell: Element, name: string) => {
    const count = Number(cell.getAttribute(name) ?? 1);
    return count >= 1 ? count : Number.POSITIVE_INFINITY;
  };
  for (const [place, { cells }] of [...rows].entries()) {
    for (const cell of cells) {
      const end = Math.min(place + span(cell, 'rowspan'), rows.length);
      for (let row = place; row < end; row += 1) lengths[row]! += span(cell, 'colspan');
    }
  }
  return Math.max(0, ...lengths) * rows.length;
}

/** Takes the spans off a table with too many cells or, if that doesn't help, leaves only what its cells hold. */
function limitTables(body: HTMLElement): void {
  let left = MOST_CELLS;
  for (const table of body.querySelectorAll('table')) {
    const cells = [...table.rows].flatMap((row) => [...row.cells]);
    if (cellsIn(table) > left) {
      for (const cell of cells) for (const name of ['colspan', 'rowspan']) cell.removeAttribute(name);
    }
    const count = cellsIn(table);
    if (count > left) table.replaceWith(...cells.flatMap((cell) => [...cell.childNodes]));
    else left -= count;
  }
}

/** A note's HTML in the form that the editor reads. `DOMParser` runs no scripts and loads nothing. */
export function readHtml(html: string): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  markTasks(body);
  limitTables(body);
  return body.innerHTML;
}
