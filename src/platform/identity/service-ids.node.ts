export const PUSH_PROJECT_ID = 'test-project';
