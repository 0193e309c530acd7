export { FailedMessageNotice } from './delivery/FailedMessageNotice';
export { MessagesScreen } from './messages/MessagesScreen';
export { ChatScreen } from './screen/ChatScreen';
