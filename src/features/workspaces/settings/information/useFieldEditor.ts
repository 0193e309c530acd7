import { useState } from 'react';
import { createUnsent } from '@/data/unsent';
import { type Settings, type TextField, textIn } from '../rules/overview';

const unsentTexts = createUnsent<string>('workspace');

/**
 * Edits the workspace's name or description. The typed text stays until it is saved or cancelled,
 * even if the settings are read again or the app restarts.
 */
export function useFieldEditor(workspaceId: string, settings: Settings) {
  const [unsent] = useState(unsentTexts);
  const [open, setOpen] = useState<TextField | null>(null);
  const [typed, setTyped] = useState<Partial<Record<TextField, string>>>({});
  const placeOf = (field: TextField) => `${workspaceId}:${field}`;
  const show = (field: TextField, text?: string) => setTyped((before) => ({ ...before, [field]: text }));

  return {
    open,
    /** Whether anything was typed. An untouched field shows what the server has, even if that changes. */
    isTyped: (field: TextField) => typed[field] !== undefined,
    textOf: (field: TextField) => typed[field] ?? textIn(settings, field),
    type(field: TextField, text: string) {
      unsent.set(placeOf(field), text);
      show(field, text);
    },
    edit(field: TextField) {
      show(field, unsent.get(placeOf(field)));
      setOpen(field);
    },
    /** `saved` is the text that was saved. If the field was edited since then, it stays open. */
    close(field: TextField, saved?: string) {
      const text = unsent.get(placeOf(field));
      if (saved !== undefined && text !== undefined && text.trim() !== saved) return;
      unsent.delete(placeOf(field));
      show(field);
      setOpen((now) => (now === field ? null : now));
    },
  };
}
