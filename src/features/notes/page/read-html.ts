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

/** A note's HTML in the form that the editor reads. `DOMParser` runs no scripts and loads nothing. */
export function readHtml(html: string): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  markTasks(body);
  return body.innerHTML;
}
