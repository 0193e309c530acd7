import { useState } from 'react';
import type { Task } from '@/data/records';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { RecordSheet } from '@/ui/record-sheet';
import { BlockedView } from './BlockedView';
import { BlockerForm } from './BlockerForm';
import { type BlockerText, useBlocker } from './useBlocker';

type Props = {
  visible: boolean;
  task: Task | null | undefined;
  canReview?: boolean;
  onClose: () => void;
  /** Gets the task as the server has it after each success. */
  onUpdated: (task: Task) => void;
};

/** Where someone who is stuck on a task says so, and where that is settled. Make it anew for each opening. */
export function BlockerModal({ task, ...props }: Props) {
  return task ? <Sheet task={task} {...props} /> : null;
}

/** What was being written when the sheet went without an answer, by task. */
const unsentTexts = createUnsent<BlockerText>('blocker');

function Sheet({ visible, task, canReview = false, onClose, onUpdated }: Props & { task: Task }) {
  const { t } = useTranslation();
  const isBlocked = !!task.blockedAt;
  const [isEditing, setEditing] = useState(!isBlocked);
  const {
    value: text,
    write,
    drop,
  } = useUnsent(unsentTexts, String(task._id), {
    note: task.blockedNote ?? '',
    extraDays: task.blockedExtraDays || null,
  });
  const close = () => {
    drop();
    onClose();
  };
  const { run, running } = useBlocker({ task, onUpdated, onClose: close });
  return (
    <RecordSheet
      visible={visible}
      eyebrow={t('taskBlocker.title')}
      title={task.title}
      closeLabel={t('taskReview.close')}
      busy={running !== null}
      onClose={close}
    >
      {isEditing || !isBlocked ? (
        <BlockerForm
          text={text}
          isBlocked={isBlocked}
          busy={running !== null}
          onChange={write}
          onSend={() => run('block', text)}
          onCancel={() => setEditing(false)}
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
