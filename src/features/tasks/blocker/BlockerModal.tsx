import { useState } from 'react';
import type { Task } from '@/data/records';
import { useTranslation } from '@/i18n';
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

function Sheet({ visible, task, canReview = false, onClose, onUpdated }: Props & { task: Task }) {
  const { t } = useTranslation();
  const isBlocked = !!task.blockedAt;
  const { run, running } = useBlocker({ task, onUpdated, onClose });
  const [isEditing, setEditing] = useState(!isBlocked);
  const [text, setText] = useState<BlockerText>({
    note: task.blockedNote ?? '',
    extraDays: task.blockedExtraDays || null,
  });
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
          onChange={setText}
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
