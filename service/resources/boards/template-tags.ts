/** The sections under which public templates are offered. */
export const TEMPLATE_TAGS = [
  { tag: 'brainstorming', section_name: 'Brainstorming' },
  { tag: 'planning', section_name: 'Planning' },
  { tag: 'meetings', section_name: 'Meetings' },
  { tag: 'design', section_name: 'Design' },
];
