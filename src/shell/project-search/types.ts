export type SearchResult = {
  type: 'project' | 'checklist' | 'note' | 'task';
  id: string;
  projectId?: string;
  title: string;
  meta?: string;
  isSubtask?: boolean;
};
