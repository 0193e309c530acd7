import { useEffect } from 'react';
import { useTranslation } from '@/i18n';
import { loadProjectDirectory } from '../actions/load-project-directory';
import { useConsole, useReview } from '../ConsoleContext';
import { ConsoleSheet } from '../ConsoleSheet';
import { ApprovalCard } from './ApprovalCard';
import { Health } from './Health';
import { Members } from './Members';
import { ProjectFacts } from './ProjectFacts';
import { ReminderCard } from './ReminderCard';
import { ActivityRow, SettingsButtons } from './SettingsButtons';

/** The project's facts and figures, and the rules for its work. */
export function SettingsSheet() {
  const { t } = useTranslation();
  const value = useConsole();
  const { name, screen } = value;
  const title = useReview((review) => review?.project.name) || name;

  // Sharing needs the project's record. If loading it fails, the next opening tries again.
  useEffect(() => {
    if (!value.screen.get().projectRecord) loadProjectDirectory(value).catch(() => undefined);
  }, [value]);

  return (
    <ConsoleSheet
      title={t('projectAdmin.settings')}
      subtitle={title}
      onClose={() => screen.set({ layer: null })}
    >
      <ProjectFacts />
      <ApprovalCard />
      <ReminderCard />
      <Health />
      <Members />
      <ActivityRow />
      <SettingsButtons title={title} />
    </ConsoleSheet>
  );
}
