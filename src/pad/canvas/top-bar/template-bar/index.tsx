/** The bar over a template that is being edited. */
export function TemplateTopBar(): null {
  return null;
}
