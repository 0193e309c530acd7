import { useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { SidebarButton } from '@/shell/sidebar';
import { ResourceLinkLabel, type ResourceLinkTarget } from '@/ui/resource-link';
import { fonts, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS, PageTitle } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import type { EditorMode } from '../page/messages';

type Props = {
  title: string;
  fallbackTitle: string;
  link: ResourceLinkTarget | null;
  mayEdit: boolean;
  hasMenu: boolean;
  isMenuOpen: boolean;
  mode: EditorMode;
  isUploading: boolean;
  isFullOfImages: boolean;
  reminder: { isOverdue: boolean; open: () => void } | null;
  onTitle: (title: string) => void;
  onAddImage: () => void;
  onMode: (mode: EditorMode) => void;
  onMenu: () => void;
  onTitleEdit: () => void;
};

/** The header of a note's screen. While the title is edited, its field takes the place of the buttons too. */
export function NoteHeader(props: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const [isEditing, setEditing] = useState(false);
  const { title, fallbackTitle, link, mayEdit } = props;
  const startEditing = () => {
    props.onTitleEdit();
    setEditing(true);
  };
  return (
    <View style={[styles.bar, { paddingTop: top + 2, minHeight: 52 + top, backgroundColor: colors.bg }]}>
      <SidebarButton />
      {isEditing && mayEdit ? (
        <TitleEditor title={title} onChange={props.onTitle} onDone={() => setEditing(false)} />
      ) : (
        <>
          <View style={styles.titles}>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t('blankNote.accessibility.editTitle')}
              aria-valuetext={title.trim()}
              disabled={!mayEdit}
              onPress={startEditing}
              style={link ? styles.linkedTitle : styles.title}
            >
              <PageTitle style={[styles.titleText, { color: colors.text }]}>
                {title.trim() || fallbackTitle}
              </PageTitle>
            </Pressable>
            {link && <ResourceLinkLabel {...link} />}
          </View>
          <Buttons {...props} />
        </>
      )}
    </View>
  );
}

function Buttons(props: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { mayEdit, mode, reminder, hasMenu, isMenuOpen, isUploading } = props;
  const isDrawing = mode === 'draw';
  return (
    <>
      {mayEdit && (
        <HeaderButton
          icon="image-outline"
          label={t('blankNote.accessibility.addImage')}
          busy={isUploading}
          disabled={isUploading || props.isFullOfImages}
          onPress={props.onAddImage}
        />
      )}
      {mayEdit &&
        (isDrawing ? (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('blankNote.accessibility.switchToText')}
            onPress={() => props.onMode('text')}
            style={styles.letters}
          >
            <Text style={[styles.lettersText, { color: colors.text }]}>Aa</Text>
          </Pressable>
        ) : (
          <HeaderButton
            icon="brush-outline"
            label={t('blankNote.accessibility.switchToDraw')}
            onPress={() => props.onMode('draw')}
          />
        ))}
      {reminder && (
        <HeaderButton
          icon="alarm-outline"
          label={t('blankNote.actions.reminder')}
          color={reminder.isOverdue ? colors.danger : colors.warning}
          onPress={reminder.open}
        />
      )}
      {hasMenu && (
        <HeaderButton
          icon="ellipsis-vertical"
          label={t(`blankNote.accessibility.${isMenuOpen ? 'closeActions' : 'openActions'}`)}
          // The open menu has a close button of its own here.
          color={isMenuOpen ? 'transparent' : colors.text}
          expanded={isMenuOpen}
          onPress={props.onMenu}
        />
      )}
    </>
  );
}

type EditorProps = { title: string; onChange: (title: string) => void; onDone: () => void };

function TitleEditor({ title, onChange, onDone }: EditorProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // A copy: a save may replace an empty title with the default one while the user is still thinking.
  const [text, setText] = useState(title);
  const finish = () => {
    if (text !== text.trim()) onChange(text.trim());
    onDone();
  };
  return (
    <>
      <TextInput
        autoFocus
        selectTextOnFocus
        value={text}
        maxLength={Math.max(FIELD_LIMITS.noteTitle, title.length)}
        returnKeyType="done"
        placeholder={t('blankNote.titlePlaceholder')}
        placeholderTextColor={colors.subtleText}
        accessibilityLabel={t('blankNote.accessibility.editTitle')}
        onChangeText={(next) => {
          setText(next);
          onChange(next);
        }}
        onSubmitEditing={finish}
        onBlur={finish}
        style={[styles.field, { color: colors.text, borderColor: colors.border }]}
      />
      <HeaderButton
        icon="checkmark"
        label={t('blankNote.accessibility.saveTitle')}
        color={colors.success}
        onPress={finish}
      />
    </>
  );
}

const styles = StyleSheet.create({
  // The paddings place the menu button exactly where the open menu has its close button.
  bar: { zIndex: 2, paddingLeft: 8, paddingRight: 6, flexDirection: 'row', alignItems: 'center' },
  titles: { flex: 1, minWidth: 0, paddingHorizontal: 6, justifyContent: 'center' },
  title: { minHeight: 42, justifyContent: 'center' },
  linkedTitle: { minHeight: 24, alignSelf: 'flex-start', maxWidth: '100%', justifyContent: 'center' },
  titleText: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 22 },
  letters: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center' },
  lettersText: { fontFamily: fonts.bold, fontSize: 17 },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 38,
    paddingVertical: 0,
    paddingHorizontal: 6,
    borderBottomWidth: 1,
    fontFamily: fonts.bold,
    fontSize: 17,
  },
});
