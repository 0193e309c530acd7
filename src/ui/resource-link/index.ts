export { linkLabelOf, type ResourceLinkTarget } from './link-label';
export { ResourceLinkLabel } from './ResourceLinkLabel';
