import { useState } from 'react';
import { Pressable, ScrollView, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { canCreateProjectTasks } from '@/data/permissions';
import type { Id, Project } from '@/data/records';
import { useAppLanguage, useTranslation } from '@/i18n';
import { useToday } from '@/ui/hooks/useToday';
import { Ionicons } from '@/ui/icons';
import { useIsBehindPin } from '@/ui/project-lock';
import { Sheet } from '@/ui/sheet';
import { FIELD_LIMITS } from '@/ui/widgets';
import { useHomeLook } from '../look/HomeLook';
import { ActionButton } from '../parts/ActionButton';
import { ParsedChips } from './ParsedChips';
import { parseQuickTask } from './parse-quick-task';
import { TargetProject } from './TargetProject';
import { targetOf } from './target-project';
import type { QuickTasks } from './useQuickTasks';

type Props = { quickTasks: QuickTasks; projects: readonly Project[] };

/** Creates a task from one typed line. */
export function QuickTaskSheet({ quickTasks, projects }: Props) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const { palette, styles } = useHomeLook();
  const { bottom } = useSafeAreaInsets();
  const isBehindPin = useIsBehindPin();
  const [chosenId, setChosenId] = useState<Id | null>(null);
  const { isOpen, line, setLine, close } = quickTasks;

  const open = projects.filter(canCreateProjectTasks);
  const parse = parseQuickTask(line, useToday(), language);
  const isShut = ({ _id }: Project) => isBehindPin({ projectId: _id });
  const target = targetOf(parse, open, chosenId, t('home.quick.defaultProject'), isShut, language);
  const canAdd = parse.title !== '';
  const submit = () => {
    if (canAdd) quickTasks.submitQuickTask(target);
  };
  return (
    <Sheet
      visible={isOpen}
      animation="slide"
      backdrop={palette.scrim}
      outsideLabel={t('home.quick.close')}
      onClose={close}
      style={{ ...styles.sheet, paddingBottom: bottom + 20 }}
    >
      <View style={styles.sheetGrabber} />
      <View style={styles.sheetHeader}>
        <Text accessibilityRole="header" style={styles.sheetTitle}>
          {t('home.quick.title')}
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('home.quick.close')}
          onPress={close}
          style={styles.sheetClose}
        >
          <Ionicons name="close" size={22} color={palette.muted} />
        </Pressable>
      </View>
      <ScrollView
        bounces={false}
        keyboardShouldPersistTaps="handled"
        style={styles.sheetBody}
        contentContainerStyle={styles.sheetContent}
      >
        <View style={styles.field}>
          <Text aria-hidden style={styles.fieldLabel}>
            {t('home.quick.label')}
          </Text>
          <TextInput
            autoFocus
            accessibilityLabel={t('home.quick.label')}
            placeholder={t('home.quick.placeholder')}
            placeholderTextColor={palette.faint}
            returnKeyType="done"
            submitBehavior="submit"
            maxLength={FIELD_LIMITS.taskTitle}
            value={line}
            onChangeText={setLine}
            onSubmitEditing={submit}
            style={styles.input}
          />
        </View>
        <ParsedChips parse={parse} />
        <TargetProject projects={open} target={target} onChoose={setChosenId} />
      </ScrollView>
      <View style={styles.sheetActions}>
        <ActionButton
          ghost
          label={t('home.quick.cancel')}
          onPress={quickTasks.giveUp}
          style={styles.sheetCancel}
        />
        <ActionButton
          label={t('home.quick.add')}
          disabled={!canAdd}
          onPress={submit}
          style={styles.sheetSubmit}
        />
      </View>
    </Sheet>
  );
}
