import { useState } from 'react';
import type { Task } from '@/data/records';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { RecordSheet } from '@/ui/record-sheet';
import { BlockedView } from './BlockedView';
import { BlockerForm } from './BlockerForm';
import { type BlockerText, blockerTextOf, useBlocker } from './useBlocker';

type Props = {
  visible: boolean;
  task: Task | null | undefined;
  canReview?: boolean;
  onClose: () => void;
  /** Called with the task as the server has it now. */
  onUpdated: (task: Task) => void;
};

/** The sheet to report that one is stuck on a task, and to resolve that. Mount a new one for each opening. */
export function BlockerModal({ task, ...props }: Props) {
  return task ? <Sheet task={task} {...props} /> : null;
}

/** Unsent fields, by task. Only edited ones are kept: the others show what the task has now. */
const unsentTexts = createUnsent<Partial<BlockerText>>('blocker');

function Sheet({ visible, task, canReview = false, onClose, onUpdated }: Props & { task: Task }) {
  const { t } = useTranslation();
  const isBlocked = !!task.blockedAt;
  const [isEditing, setEditing] = useState(!isBlocked);
  const { value: typed, write, forget } = useUnsent(unsentTexts, String(task._id), {});
  const text = { ...blockerTextOf(task), ...typed };
  const onDone = () => {
    forget();
    onClose();
  };
  const { run, running } = useBlocker({ task, onUpdated, onDone });
  return (
    <RecordSheet
      visible={visible}
      eyebrow={t('taskBlocker.title')}
      title={task.title}
      closeLabel={t('taskReview.close')}
      busy={running !== null}
      onClose={onClose}
    >
      {isEditing || !isBlocked ? (
        <BlockerForm
          text={text}
          isBlocked={isBlocked}
          busy={running !== null}
          onChange={(change) => write({ ...typed, ...change })}
          onSend={() => run('block', typed)}
          onCancel={() => {
            // As long as the sheet is open, "Edit note" still brings the text back.
            forget();
            setEditing(false);
          }}
        />
      ) : (
        <BlockedView
          task={task}
          canReview={canReview}
          running={running}
          onEdit={() => setEditing(true)}
          onRun={run}
        />
      )}
    </RecordSheet>
  );
}
