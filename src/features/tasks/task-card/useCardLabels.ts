import { i18n, type Language, type TextIn, useAppLanguage } from '@/i18n';

function labelsIn(language: Language) {
  const t = i18n.getFixedT(language);
  const label = (name: TextIn<'taskCard.accessibility'>) => t(`taskCard.accessibility.${name}`);
  return {
    subtasks: { open: label('expandSubtasks'), close: label('collapseSubtasks') },
    details: { open: label('openDetail'), close: label('closeDetail') },
    menu: { open: label('openActions'), close: label('closeActions') },
    dragHint: label('dragHint'),
    addSubtask: label('addSubtask'),
    openChat: t('taskCard.actions.openChat'),
    done: t('taskDetail.status.done'),
    /** For screen readers, which can't tap twice so fast. */
    rename: [{ name: 'rename', label: t('taskDetail.accessibility.editTitle') }],
  };
}

const known = new Map<Language, ReturnType<typeof labelsIn>>();

/** The labels of the rows' buttons. Cached: translating them took an eighth of each row's rendering time. */
export function useCardLabels() {
  const { language } = useAppLanguage();
  const labels = known.get(language) ?? labelsIn(language);
  known.set(language, labels);
  return labels;
}
