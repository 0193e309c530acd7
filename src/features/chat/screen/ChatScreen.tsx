import { useLocalSearchParams } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { api, type ThreadType } from '@/data/api';
import { createState } from '@/data/state';
import { textOf } from '@/shell/route-params';
import { useLoad } from '@/ui/hooks/useLoad';
import { useStore } from '@/ui/hooks/useStore';
import { useAppTheme } from '@/ui/theme';
import { Loading } from '@/ui/widgets/Loading';
import { currentDrafts } from '../composer/drafts';
import { loadSource } from '../thread/source';
import { ThreadGate } from '../thread/ThreadGate';
import { type ThreadRef, threadPlace } from '../thread/thread-ref';
import { useThread } from '../thread/useThread';
import { ChatContext, type ChatUi, NOTHING_OPEN } from './ChatContext';
import { ChatHeader } from './ChatHeader';
import { ChatPage } from './ChatPage';
import { LoadFailure } from './LoadFailure';
import { useMessageActions } from './useMessageActions';

type Place = ThreadRef & { title: string };

/** "/chat/[taskId]": what people say about a task, a note, a checklist or an item, or to one another. */
export function ChatScreen() {
  const { colors } = useAppTheme();
  const params = useLocalSearchParams();
  const type = (textOf(params.resourceType) || 'task') as ThreadType;
  const place = { type, id: textOf(params.taskId), title: textOf(params.title) };
  return (
    <View style={{ flex: 1, backgroundColor: colors.bg }}>
      <Chat key={`${type}:${place.id}`} place={place} />
    </View>
  );
}

function Chat({ place }: { place: Place }) {
  const source = useLoad(() => loadSource(place));
  const breadcrumb = source.data?.breadcrumb ?? null;
  const waiting = (
    <>
      <ChatHeader type={place.type} title="" breadcrumb={null} />
      {source.error && !source.isLoading ? (
        <LoadFailure failure={source.error} onRetry={() => void source.reload()} />
      ) : (
        <Loading />
      )}
    </>
  );
  return (
    <ThreadGate thread={place} source={source.data} waiting={waiting}>
      <OpenChat place={place}>{(wake) => <ChatPage breadcrumb={breadcrumb} onRetry={wake} />}</OpenChat>
    </ThreadGate>
  );
}

/** Holds what the parts of an open chat share. */
function OpenChat({ place, children }: { place: Place; children: (wake: () => void) => ReactNode }) {
  const { thread, outbox, wake } = useThread(place);
  const [drafts] = useState(currentDrafts);
  const hasDrafts = useLoad(() => drafts.open(threadPlace(place))).data;
  const [ui] = useState(() => createState<ChatUi>(NOTHING_OPEN));
  const { data: people = [] } = useLoad(() => api.getUsers({ optional: true }));
  const isReady = useStore(outbox, (state) => state.isReady);
  const ownEmail = useStore(outbox, (state) => state.user?.email ?? '');
  const actions = useMessageActions({ thread, outbox, drafts, ui, wake });
  if (!isReady || !hasDrafts) return <Loading />;
  return (
    <ChatContext value={{ place, thread, outbox, drafts, ui, people, ownEmail, actions }}>
      {children(wake)}
    </ChatContext>
  );
}
