import type { DescEnum, DescField, DescMessage, DescOneof } from '@bufbuild/protobuf';

export const capitalised = (name: string): string => name.charAt(0).toUpperCase() + name.slice(1);

/** "addBoardsToFolder" gives "ADD_BOARDS_TO_FOLDER". */
const upperSnake = (name: string): string => name.replace(/[A-Z]/g, '_$&').toUpperCase();

/** "proto.plim.pb.SharedFolder.User" gives "SharedFolder.User". */
export const nameInPackage = (type: DescMessage | DescEnum): string =>
  type.typeName.slice(type.file.proto.package.length + 1);

export const caseEnumName = (oneof: DescOneof): string => `${capitalised(oneof.name)}Case`;

/** An enumeration's members with their numbers. */
export type Members = [name: string, number: number][];

export const membersOf = (type: DescEnum): Members =>
  type.values.map(({ name, number }) => [name, number]);

/** The members of the enumeration that tells which member of a oneof is set. */
export const casesOf = (oneof: DescOneof): Members => [
  [`${upperSnake(oneof.name)}_NOT_SET`, 0],
  ...oneof.fields.map(({ name, number }): Members[number] => [upperSnake(name), number]),
];

export const isOptional = (field: DescField): boolean => field.proto.proto3Optional;

export const indent = (lines: string[]): string[] => lines.map((line) => line && `  ${line}`);
