import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeyboardAvoidingView, KeyboardController } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import { useBackCloses } from '@/ui/hooks/useBackCloses';
import { useStore } from '@/ui/hooks/useStore';
import { ImageViewer } from '@/ui/image-viewer';
import { EmptyState } from '@/ui/widgets';
import { Loading } from '@/ui/widgets/Loading';
import type { Breadcrumb } from '../rules/breadcrumb';
import { rowsOf } from '../rules/rows';
import { SearchPanel } from '../search/SearchPanel';
import { isSameThread } from '../thread/thread-ref';
import { ChatComposer } from './ChatComposer';
import { useChat, useChatUi } from './ChatContext';
import { ChatHeader, SearchHeader } from './ChatHeader';
import { LoadFailure } from './LoadFailure';
import { MessageList } from './MessageList';
import { useRowSearch } from './useRowSearch';

type Props = { breadcrumb: Breadcrumb | null; onRetry: () => void };

/** The header, the messages and the composer of one thread. */
export function ChatPage({ breadcrumb, onRetry }: Props) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const { place, thread, outbox, ui, actions } = useChat();
  const { messages, isLoaded, failure } = useStore(thread);
  const unsent = useStore(outbox, (state) => state.messages);
  const isSearching = useChatUi((state) => state.isSearching);
  const hasMenu = useChatUi((state) => state.menu !== null);
  const [query, setQuery] = useState('');
  const [composerHeight, setComposerHeight] = useState(76 + bottom);
  const own = unsent.filter(({ _thread }) => isSameThread(_thread, place));
  const rows = rowsOf([...messages, ...own]).reverse();
  const { list, isSeeking, scrollToEnd, showRow, goFurther } = useRowSearch(rows);

  const closeSearch = () => {
    void KeyboardController.dismiss();
    ui.set({ isSearching: false });
    setQuery('');
  };
  useBackCloses(isSearching, closeSearch);
  useBackCloses(hasMenu, actions.closeMenu);
  const choose = (id: Id) => {
    ui.set({ keepsPosition: true });
    closeSearch();
    showRow(id);
  };
  /** The list stays with whoever scrolls it, by finger or by wheel. */
  const letGo = () => ui.set({ sought: null });
  const touch = () => {
    letGo();
    actions.touchScreen();
  };
  const missing = !isLoaded && (failure ? <LoadFailure failure={failure} onRetry={onRetry} /> : <Loading />);

  return (
    <>
      {isSearching ? (
        <SearchHeader query={query} onChange={setQuery} onClose={closeSearch} />
      ) : (
        <ChatHeader
          type={place.type}
          title={place.title}
          breadcrumb={breadcrumb}
          onSearch={() => ui.set({ menu: null, isSearching: true })}
        />
      )}
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        <View style={styles.fill} onTouchStart={touch} {...{ onWheel: letGo }}>
          {rows.length > 0 ? (
            <MessageList
              list={list}
              rows={rows}
              bottomSpace={composerHeight + 12}
              top={missing}
              isSeeking={isSeeking}
              onUndrawn={goFurther}
            />
          ) : (
            missing || <EmptyState icon="chatbubbles-outline" text={t('chatScreen.empty')} />
          )}
          {isSearching ? (
            <SearchPanel messages={messages} query={query} onChoose={choose} />
          ) : (
            <ChatComposer
              onHeightChange={(height) => Math.abs(height - composerHeight) > 1 && setComposerHeight(height)}
              scrollToEnd={() => after(50, scrollToEnd)}
            />
          )}
        </View>
      </KeyboardAvoidingView>
      <Lightbox />
    </>
  );
}

/** A picture of the thread on the whole screen. */
function Lightbox() {
  const { t } = useTranslation();
  const { ui } = useChat();
  const token = useAccessToken();
  const picture = useChatUi((state) => state.picture);
  return (
    <ImageViewer
      url={picture}
      token={token}
      onClose={() => ui.set({ picture: null })}
      texts={{
        prefix: 'chat',
        download: t('chatScreen.accessibility.downloadImage'),
        close: t('chatScreen.accessibility.close'),
        saved: t('chatScreen.success.imageSaved'),
        permissionTitle: t('chatScreen.permission.title'),
        permissionMessage: t('chatScreen.permission.media'),
        errorTitle: t('chatScreen.errors.title'),
        downloadFailed: t('chatScreen.errors.imageDownload'),
      }}
    />
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
