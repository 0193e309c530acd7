/*
 * Shows a project's name and, depending on the chosen view, a preview of its tasks, a summary in
 * numbers or nothing more. `showsContent` can hold back the lower part whatever the view is.
 * `grows` is passed on to that part as well, so that title and content are sized for the same kind
 * of card.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, Text, View } from 'react-native';
import type { ProjectCardView } from '@/data/preferences/project-card-view';
import type { Project } from '@/data/records';
import type { LinkedPreview, TaskPreview } from '@/data/tasks';
import { fonts, useAppTheme } from '@/ui/theme';
import { PreviewList } from './PreviewList';
import { Summary } from './Summary';

type Props = {
  project: Project;
  view: ProjectCardView;
  /** If false, only the name is shown. */
  showsContent: boolean;
  tasks: readonly TaskPreview[];
  linked: readonly LinkedPreview[];
  /** The card grows with its content, and has room for larger texts. */
  grows: boolean;
};

/** The project's name, and below it what the user wants to see of every project. */
export function ProjectCardBody({ project, view, showsContent, tasks, linked, grows }: Props) {
  const { colors } = useAppTheme();
  // The language is handed down for formatting a date. It falls back to Turkish as long as i18next
  // names none.
  const { i18n } = useTranslation();
  // Depends on the view alone: where `showsContent` hides the content of another view, the title
  // keeps the smaller layout it has above content.
  const isAlone = view === 'title';
  // Later styles win. Only `growingTitle` lacks an alignment of its own, hence the extra `centred`
  // for a summary.
  const title = [
    styles.title,
    { color: colors.text },
    isAlone ? styles.loneTitle : grows ? styles.growingTitle : styles.fixedTitle,
    grows && view === 'summary' && styles.centred,
  ];
  return (
    <View
      style={[
        styles.body,
        !grows && styles.aboveFooter,
        isAlone && styles.lone,
        isAlone && !grows && styles.loneAboveFooter,
      ]}
    >
      <Text numberOfLines={isAlone ? 5 : 3} adjustsFontSizeToFit minimumFontScale={0.7} style={title}>
        {project.name}
      </Text>
      {showsContent && view === 'preview' && <PreviewList tasks={tasks} linked={linked} grows={grows} />}
      {showsContent && view === 'summary' && (
        <Summary
          project={project}
          tasks={tasks}
          linked={linked}
          grows={grows}
          language={i18n.resolvedLanguage ?? i18n.language ?? 'tr'}
        />
      )}
    </View>
  );
}

/**
 * `loneAboveFooter` has to follow `aboveFooter` in the style list, since it replaces the bottom
 * margin of 38 with 20.
 */
const styles = StyleSheet.create({
  body: { flexGrow: 1 },
  aboveFooter: { flex: 1, overflow: 'hidden', marginBottom: 38 },
  lone: { justifyContent: 'center' },
  loneAboveFooter: { marginBottom: 20 },
  title: { fontFamily: fonts.bold },
  fixedTitle: { fontSize: 13, lineHeight: 16, marginHorizontal: 6, textAlign: 'center' },
  growingTitle: { fontSize: 15, lineHeight: 20 },
  loneTitle: { fontSize: 15, lineHeight: 20, marginHorizontal: 10, textAlign: 'center' },
  centred: { textAlign: 'center' },
});
