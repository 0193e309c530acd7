const MOST_FRAMES = 20;

/** A browser forgets how far a list was scrolled while another screen covers it. This restores it. */
export function keepScrollPlaces(): void {
  const places = new WeakMap<Element, number>();
  const covered = new WeakSet<Element>();
  const sizes = new ResizeObserver((changes) => {
    for (const { target } of changes) {
      if (target.clientHeight === 0) covered.add(target);
      else if (covered.delete(target)) scrollTo(target, places.get(target) ?? 0);
    }
  });
  const note = ({ target }: Event) => {
    if (!(target instanceof Element) || target.clientHeight === 0 || covered.has(target)) return;
    places.set(target, target.scrollTop);
    sizes.observe(target);
  };
  document.addEventListener('scroll', note, { capture: true, passive: true });
}

/** Tries again for a few frames, since the list's content may appear later than the list. */
function scrollTo(list: Element, place: number, frames = MOST_FRAMES): void {
  list.scrollTop = place;
  if (list.scrollTop < place - 1 && frames > 0)
    requestAnimationFrame(() => scrollTo(list, place, frames - 1));
}
