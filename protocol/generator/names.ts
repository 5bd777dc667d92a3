import type { DescEnum, DescField, DescMessage, DescOneof } from '@bufbuild/protobuf';

export const capitalised = (name: string): string => name.charAt(0).toUpperCase() + name.slice(1);

/** "addBoardsToFolder" gives "ADD_BOARDS_TO_FOLDER". */
export const upperSnake = (name: string): string => name.replace(/[A-Z]/g, '_$&').toUpperCase();

/** "proto.plim.pb.SharedFolder.User" gives "SharedFolder.User". */
export const nameInPackage = (type: DescMessage | DescEnum): string =>
  type.typeName.slice(type.file.proto.package.length + 1);

/** Name of the class in its module, where nested classes stand beside their parents. */
export const className = (type: DescMessage): string => nameInPackage(type).replaceAll('.', '$');

export const caseEnumName = (oneof: DescOneof): string => `${capitalised(oneof.name)}Case`;

/** Key of the field in the object form, from which accessors have their names as well. */
export function fieldKey(field: DescField): string {
  if (field.fieldKind === 'list') return `${field.name}List`;
  return field.fieldKind === 'map' ? `${field.name}Map` : field.name;
}
