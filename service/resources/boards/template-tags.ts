/** The sections under which public templates are offered. */
export const TEMPLATE_TAGS = [
  { tag: 'Brainstorming', section_name: 'Brainstorming' },
  { tag: 'Planning', section_name: 'Planning' },
  { tag: 'Meetings', section_name: 'Meetings' },
  { tag: 'Design', section_name: 'Design' },
];
