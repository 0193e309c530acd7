import { useState } from 'react';
import { type Settings, type TextField, textIn } from '../rules/overview';

/**
 * What is being typed into the name or the description. A load leaves the open field alone;
 * a closed one keeps its text until the next load.
 */
export function useFieldEditor(settings: Settings) {
  const [open, setOpen] = useState<TextField | null>(null);
  const [typed, setTyped] = useState<Partial<Record<TextField, { text: string; since: Settings }>>>({});
  const textOf = (field: TextField) => typed[field]?.text ?? textIn(settings, field);
  const type = (field: TextField, text: string) =>
    setTyped((before) => ({ ...before, [field]: { text, since: settings } }));

  return {
    open,
    textOf,
    type,
    edit(field: TextField) {
      if (typed[field]?.since !== settings) type(field, textIn(settings, field));
      setOpen(field);
    },
    close(field: TextField) {
      setTyped((before) => ({ ...before, [field]: undefined }));
      setOpen((now) => (now === field ? null : now));
    },
  };
}
