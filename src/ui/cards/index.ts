export { FolderCardAssignees } from './assignees/FolderCardAssignees';
export { FolderCard, SoftPin } from './frame';
export { ProjectCard, type ProjectCardProps } from './project/ProjectCard';
export { ResourceCard, type ResourceCardProps } from './ResourceCard';
export { DrawingPreview } from './resource/DrawingPreview';
export { FileThumbnail } from './resource/FileThumbnail';
export { ProjectResourceCard, type ProjectResourceCardProps } from './resource/ProjectResourceCard';
export { TaskResourceCard, type TaskResourceCardProps } from './task/TaskResourceCard';
export { useProjectCardView } from './useProjectCardView';
