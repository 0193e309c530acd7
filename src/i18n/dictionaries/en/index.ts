import accountDeletion from './accountDeletion.json';
import activity from './activity.json';
import appLoader from './appLoader.json';
import archivePage from './archivePage.json';
import assignedPage from './assignedPage.json';
import assigneeModal from './assigneeModal.json';
import auth from './auth.json';
import blankNote from './blankNote.json';
import bottomBar from './bottomBar.json';
import calendarFeed from './calendarFeed.json';
import calendarPage from './calendarPage.json';
import chatBubble from './chatBubble.json';
import chatDownload from './chatDownload.json';
import chatFile from './chatFile.json';
import chatInput from './chatInput.json';
import chatScreen from './chatScreen.json';
import checklistComponents from './checklistComponents.json';
import checklistDetail from './checklistDetail.json';
import checklistItem from './checklistItem.json';
import checklists from './checklists.json';
import common from './common.json';
import dateTimePicker from './dateTimePicker.json';
import exportShare from './exportShare.json';
import home from './home.json';
import imageCrop from './imageCrop.json';
import imageViewer from './imageViewer.json';
import languages from './languages.json';
import legal from './legal.json';
import listOrder from './listOrder.json';
import messagesPage from './messagesPage.json';
import notesPage from './notesPage.json';
import notificationsPage from './notificationsPage.json';
import profile from './profile.json';
import projectAdmin from './projectAdmin.json';
import projectCard from './projectCard.json';
import projectCardAppearance from './projectCardAppearance.json';
import projectCardView from './projectCardView.json';
import projectCreateCard from './projectCreateCard.json';
import projectLock from './projectLock.json';
import projectNotesPage from './projectNotesPage.json';
import remindersPage from './remindersPage.json';
import resourceActions from './resourceActions.json';
import resourceShare from './resourceShare.json';
import sidebar from './sidebar.json';
import startPage from './startPage.json';
import support from './support.json';
import taskBlocker from './taskBlocker.json';
import taskCard from './taskCard.json';
import taskDetail from './taskDetail.json';
import taskLinks from './taskLinks.json';
import taskReview from './taskReview.json';
import tasksPage from './tasksPage.json';
import teamShare from './teamShare.json';
import userErrors from './userErrors.json';
import workspaceLifecycle from './workspaceLifecycle.json';
import workspaceProjects from './workspaceProjects.json';
import workspaceSettings from './workspaceSettings.json';
import workspaceTeams from './workspaceTeams.json';

export default {
  calendarFeed,
  workspaceLifecycle,
  accountDeletion,
  exportShare,
  listOrder,
  imageCrop,
  auth,
  legal,
  messagesPage,
  common,
  archivePage,
  appLoader,
  calendarPage,
  assignedPage,
  dateTimePicker,
  remindersPage,
  notificationsPage,
  languages,
  profile,
  support,
  workspaceProjects,
  projectNotesPage,
  projectCard,
  projectCardAppearance,
  projectCreateCard,
  notesPage,
  sidebar,
  projectCardView,
  bottomBar,
  startPage,
  assigneeModal,
  checklists,
  resourceActions,
  checklistComponents,
  resourceShare,
  checklistDetail,
  taskCard,
  taskLinks,
  tasksPage,
  chatScreen,
  chatBubble,
  chatInput,
  chatFile,
  chatDownload,
  blankNote,
  workspaceSettings,
  taskDetail,
  workspaceTeams,
  teamShare,
  activity,
  home,
  userErrors,
  taskBlocker,
  projectAdmin,
  taskReview,
  checklistItem,
  projectLock,
  imageViewer,
};
