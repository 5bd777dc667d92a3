/** Fills in the values of placeholders such as "$(count)"; those without a value stay. */
export function replaceMacros(text: string, values: Readonly<Record<string, string>>): string {
  return text.replace(/\$\((\w+)\)/g, (placeholder, name: string) =>
    Object.hasOwn(values, name) ? values[name] || placeholder : placeholder,
  );
}
