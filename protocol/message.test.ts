/*
 * Checks the generated message classes through the public `#protocol` module, largely against
 * bytes written out in hex. The first group fixes the wire format by encoding and decoding the
 * same rows; the next two feed in bytes that other writers might send and bytes that must be
 * refused. The last group works on messages in memory: oneofs, copies, lists, numbers and plain
 * records. No test relies on what another one left behind.
 */
import { describe, expect, it } from 'vitest';
import * as pb from '#protocol';

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');
/**
 * `Buffer.from` stops at the first character that is no hex digit, so the spaces that group the
 * bytes have to go first.
 */
const fromHex = (text: string) => new Uint8Array(Buffer.from(text.replaceAll(' ', ''), 'hex'));
/**
 * A negative number is extended to 64 bits and cut into groups of seven: nine full groups cover 63
 * bits, and the last byte `01` holds the one that remains.
 */
const MINUS_ONE = 'ff ff ff ff ff ff ff ff ff 01';

describe('what a message is on the wire', () => {
  const { LocalCache } = pb;
  const rect = new pb.UpdateBoardPage.UpdateContentRect().setLeft(1.5);
  const boardFile = new pb.BoardFile();
  boardFile.getFileInfoMap().set('k', new pb.BoardFile.FileInfo().setFileName('f'));
  const snapshot = new pb.PagesSnapshot().addAllPageIds('a');
  snapshot.addPageFiles();

  // The bytes can be checked by hand: a tag is the field number times 8 plus the wire type, in
  // groups of seven bits, lowest first. `a2 06` is 34 + 6 * 128 = 802, which is 100 * 8 + 2, so
  // field 100 with a length. `81 80 80 80 10` is 1 + 16 * 2^28, or 2^32 + 1. Signed numbers
  // alternate, so -1, 0 and 1 become 1, 0 and 2 and take one byte each.
  it.each([
    [
      'fields in the order of their declaration',
      '4a 02 66 31 22 03 12 01 6e',
      new pb.FolderEvent()
        .setFolderId('f1')
        .setUpdateFolder(new pb.UpdateFolder().setFolderName('n')),
    ],
    ['lists too', '2a 00 22 01 61', snapshot],
    [
      'a field number of two bytes',
      'a2 06 03 0a 01 74',
      new pb.PlimMessage().setXray(new pb.XRay().setTraceId('t')),
    ],
    [
      'an empty message that is set',
      '12 00',
      new pb.PortalEvent().setWelcome(new pb.PortalWelcome()),
    ],
    ['text beyond ASCII', '0a 06 c3 bc f0 9f 99 82', new pb.Text().setContent('ü🙂')],
    ['a negative number', `10 ${MINUS_ONE}`, new pb.UpdatePagesCount().setPagesCount(-1)],
    [
      'a negative member of an enumeration',
      `10 ${MINUS_ONE}`,
      new pb.PageEventTransformMagnet().setMask(pb.PageEventTransformMagnet.Mask.ALL),
    ],
    [
      'a large unsigned number',
      '28 ff ff ff ff 0f',
      new LocalCache.CreateBoardParam().setRestrictedType(2 ** 32 - 1),
    ],
    [
      'a number beyond 32 bits',
      '18 81 80 80 80 10',
      new pb.PairEvent.Paired().setPairedAt(2 ** 32 + 1),
    ],
    [
      'an identifier with more digits than a number holds',
      '10 81 80 80 80 80 80 80 10',
      new pb.DeleteMagnet().setMagnetId('9007199254740993'),
    ],
    [
      'the lowest identifier',
      '10 80 80 80 80 80 80 80 80 80 01',
      new pb.DeleteMagnet().setMagnetId('-9223372036854775808'),
    ],
    [
      'identifiers in one record',
      `0a 0b 01 ${MINUS_ONE}`,
      new pb.ObjectSelection().setMagnetIdsList(['1', '-1']),
    ],
    [
      'signed numbers that stay short',
      '42 03 01 00 02',
      new pb.PageEventTransformMagnet().setLayerList([-1, 0, 1]),
    ],
    [
      'floats',
      '0a 01 70 1a 05 0d 00 00 c0 3f',
      new pb.UpdateBoardPage().setPageId('p').setUpdateContentRect(rect),
    ],
    [
      'empty text in a list',
      '0a 00 0a 02 66 31',
      new pb.UserAddFolders().setFolderIdsList(['', 'f1']),
    ],
    [
      'zero values in lists',
      '2a 01 00 3a 01 00',
      new LocalCache.UpdatePageFrameParam().addEffectType(0).addIsSkip(false),
    ],
    ['a map', '62 08 0a 01 6b 12 03 0a 01 66', boardFile],
    ['bytes', '0a 02 01 02', new pb.PageDamageRecord().setId(new Uint8Array([1, 2]))],
    ['a zero value that is a choice', '08 00', new pb.AnnotationFilter().setComment(0)],
    [
      'zero values that are set on purpose',
      '12 00 28 00 30 00',
      new LocalCache.UpdateBoardParam()
        .setBoardName('')
        .setShareType(0)
        .setIsLimitShareByDomain(false),
    ],
    [
      'nothing for other zero values',
      '',
      new pb.ThreadInfo().setThreadId('').setMagnetId('0').setOrder(0).setX(0).setResolved(false),
    ],
  ])('%s', (_, bytes, message) => {
    expect(hex(message.serializeBinary())).toBe(bytes.replaceAll(' ', ''));
    const type = message.constructor as typeof pb.Text;
    // Decodes the expected bytes, not the output of `serializeBinary`, so reading is held to the
    // format on its own and can't pass by agreeing with a matching error in writing.
    const decoded = type.deserializeBinary(fromHex(bytes));
    expect(decoded.toObject()).toEqual(message.toObject());
  });

  it('takes text of every length', () => {
    // Includes lengths on both sides of the points where the length prefix grows: 127 bytes need
    // one byte for it, 128 need two and 16,384 need three. The letters take one, two and three
    // bytes in UTF-8, so 64 of `é` already make 128.
    for (const length of [
      0, 7, 8, 9, 31, 32, 33, 63, 64, 65, 127, 128, 16_383, 16_384, 3_000_000,
    ]) {
      for (const letter of ['a', 'é', '界']) {
        const text = letter.repeat(length);
        const bytes = new pb.Text().setContent(text).serializeBinary();
        expect(pb.Text.deserializeBinary(bytes).getContent() === text).toBe(true);
      }
    }
  });
});

describe('reading what others write', () => {
  it('takes lists of numbers as one record, one by one, or mixed', () => {
    const selection = pb.ObjectSelection.deserializeBinary(fromHex('08 01 0a 02 02 03 08 04'));
    expect(selection.getMagnetIdsList()).toEqual(['1', '2', '3', '4']);
    const path = pb.RecognitionRequest.Path.deserializeBinary(
      fromHex('0d 00 00 80 3f 0a 08 00 00 00 40 00 00 40 40 0d 00 00 80 40'),
    );
    expect(path.getPointsXYList()).toEqual([1, 2, 3, 4]);
  });

  it('keeps the last of several values, nested messages whole and members of a oneof alone', () => {
    // Field 1 occurs twice, with an identifier in the first user and a name in the second. The
    // second replaces the first, so the identifier is empty instead of `a`.
    const user = pb.SharedFolder.deserializeBinary(
      fromHex('0a 03 0a 01 61 0a 03 1a 01 62'),
    ).getUser();
    expect([user?.getUserId(), user?.getDisplayName()]).toEqual(['', 'b']);
    const event = pb.UserBoardAction.deserializeBinary(fromHex('12 00 1a 00'));
    expect(event.getActionCase()).toBe(pb.UserBoardAction.ActionCase.UNSTAR);
    expect(event.hasStar()).toBe(false);
  });

  it('fills in what map entries lack, and keeps the last of equal keys', () => {
    // The entries are one without key and value, one with the key `k` alone, and one with `k` and
    // a file name. The last overwrites the second, which leaves two keys.
    const files = pb.BoardFile.deserializeBinary(
      fromHex('62 00 62 03 0a 01 6b 62 08 0a 01 6b 12 03 0a 01 66'),
    ).getFileInfoMap();
    expect([...files].map(([key, info]) => [key, info.getFileName()])).toEqual([
      ['', ''],
      ['k', 'f'],
    ]);
    const images = pb.ClipboardInfo.deserializeBinary(fromHex('12 03 0a 01 6b')).getImageMapMap();
    expect(images.get('k')).toEqual(new Uint8Array(0));
  });

  it('passes over fields that it does not know, and over those of another type', () => {
    // Field 15 as each wire type, one of them a group with a group inside.
    const unknown = '78 05 79 0102030405060708 7a 02 0101 7b 0b 08 01 0c 7c 7d 01020304';
    // `08 07` is field 1 as a number where text belongs, so it is skipped like the unknown fields
    // and the later `0a 01 75` counts. Writing the message again yields that field alone: what was
    // passed over isn't kept.
    const message = pb.UnsharedFolder.deserializeBinary(fromHex(`08 07 ${unknown} 0a 01 75`));
    expect(message.getUserId()).toBe('u');
    expect(hex(message.serializeBinary())).toBe('0a0175');
  });

  it('keeps members of an enumeration that it does not know', () => {
    const board = pb.Board.deserializeBinary(fromHex('48 63'));
    expect(board.getShareType()).toBe(99);
    expect(hex(board.serializeBinary())).toBe('4863');
  });

  it('takes base64 text, as the canvas sends it', () => {
    const bytes = new pb.LayerInfo().setIsActive(true).serializeBinary();
    const text = Buffer.from(bytes).toString('base64');
    expect(pb.LayerInfo.deserializeBinary(text).getIsActive()).toBe(true);
    expect(pb.ToolbarConfigs.deserializeBinary('').getPaletteColorsList()).toEqual([]);
  });

  it('adds to a message what an open reader gives, and writes into an open writer', () => {
    const writer = new pb.Writer();
    pb.XRay.serializeBinaryToWriter(new pb.XRay().setTraceId('t'), writer);
    const parent = new pb.XRay().setParentId('p');
    const both = pb.XRay.deserializeBinaryFromReader(parent, new pb.Reader(writer.finish()));
    expect(both.toObject()).toEqual({ traceId: 't', parentId: 'p' });
  });

  it('keeps no hold of the bytes it was given', () => {
    const bytes = Buffer.from('1a020102', 'hex');
    const user = pb.PageUser.deserializeBinary(bytes);
    // Overwrites the input after decoding; an avatar that was a view of the same memory would now
    // read 9, 9.
    bytes.fill(9);
    expect(user.getAvatar()).toEqual(new Uint8Array([1, 2]));
  });
});

describe('bad bytes', () => {
  // `80 80 80 80 10` is 2^32, a tag with the field number 2^29, one above the largest allowed.
  // `4b` opens a group of field 9, which `4c` would close, while `54` closes one of field 10. The
  // 100,000 open groups have to end in the same error as the other rows and not in an exhausted
  // stack.
  it.each([
    ['a field that is cut off', '0a'],
    ['text that is cut off', '0a 05 61'],
    ['a length beyond the end', '0a ff ff ff ff 07'],
    ['a length beyond all memory', '0a 81 80 80 80 80 80 80 80 80 01 61'],
    ['a number without an end', '18 ff ff ff ff ff ff ff ff ff ff ff 01'],
    ['a nested message longer than its parent', '52 03 4a 05 61 62 63 64 65'],
    ['half a float', '2a 08 0a 06 6a 04 2d 00 00 80'],
    ['a field with the number 0', '02 00'],
    ['a field with a number that is too large', '80 80 80 80 10 01'],
    ['a wire type that does not exist', '0f'],
    ['a group without an end', '4b 08 01'],
    ['a group with the end of another', '4b 08 01 54'],
    ['the end of a group that never began', '4c 0a 01 61'],
    ['groups without bottom', '4b '.repeat(100_000)],
    ['text that is no UTF-8', '0a 02 c3 28'],
  ])('%s', (_, bytes) => {
    expect(() => pb.PlimMessage.deserializeBinary(fromHex(bytes))).toThrow('no PlimMessage');
  });

  it.each([
    [20, true],
    [200, false],
  ])('takes %i things inside of each other: %s', (count, isTaken) => {
    let thing = new pb.Magnet();
    for (let at = 0; at < count; at++) {
      // Each round adds two levels, a text and a magnet around it, so 20 rounds add 40 levels and
      // 200 rounds add 400. The limit on depth must lie between the two.
      thing = new pb.Magnet().setText(new pb.Text().setFormer(thing));
    }
    const read = () => pb.Magnet.deserializeBinary(thing.serializeBinary());
    if (isTaken) expect(read()).toEqual(thing);
    else expect(read).toThrow('no Magnet');
  });

  it('lets nothing through to the next message when one cannot be written', () => {
    // The setter accepts text that is no number; the failure comes at writing. By then the page
    // identifier may already be written, and the next message mustn't begin with it.
    const event = new pb.DeleteMagnet().setPageId('page').setMagnetId('no number');
    expect(() => event.serializeBinary()).toThrow('DeleteMagnet');
    expect(hex(new pb.WipePage().setPageId('p').serializeBinary())).toBe('0a0170');
  });
});

describe('a message in use', () => {
  it('has at most one member of a oneof', () => {
    const event = new pb.GuestEvent().setAddGuest(new pb.AddGuest()).setWelcome(new pb.Welcome());
    expect(event.getActionCase()).toBe(pb.GuestEvent.ActionCase.WELCOME);
    expect([event.hasAddGuest(), event.getAddGuest()]).toEqual([false, undefined]);
    expect(event.clearAddGuest().hasWelcome()).toBe(true);
    expect(event.setWelcome(undefined).getActionCase()).toBe(0);
  });

  it('shares nothing with its copy', () => {
    const file = new pb.PageFile().setPageId('p');
    file.addPageEvents().setUndo(new pb.PageEventUndo().setMessageId(1));
    file.getUsersMap().set('u', new pb.PageUser().setAvatar(Buffer.from([1])));
    const copy = file.clone();
    expect(copy.toObject()).toEqual(file.toObject());
    // The changes go to each level that a shallow copy would share: a nested message, the bytes in
    // a map and the list itself.
    file.getPageEventsList()[0]?.getUndo()?.setMessageId(2);
    file.getUsersMap().get('u')?.getAvatar_asU8().fill(2);
    file.addPageEvents();
    expect(copy.getPageEventsList().map((event) => event.getUndo()?.getMessageId())).toEqual([1]);
    expect(copy.getUsersMap().get('u')?.getAvatar()).toEqual(new Uint8Array([1]));
  });

  it('changes its lists in place', () => {
    const order = new pb.ReorderFrames().setFrameIdsList(['a', 'c']).addFrameIds('b', 1);
    expect(order.getFrameIdsList()).toEqual(['a', 'b', 'c']);
    expect(order.setFrameIdsList(undefined).getFrameIdsList()).toEqual([]);
    const frames = new pb.FrameInfos();
    const last = frames.addFrames();
    const first = frames.addFrames(new pb.FrameInfo().setFrameId('first'), 0);
    expect(frames.getFramesList()).toEqual([first, last]);
    expect(frames.clearFramesList().getFramesList()).toEqual([]);
  });

  it('leaves out what a record lacks', () => {
    // The types of records from the service don't tell that it may write null.
    const missing = null as never;
    const info = new pb.LayerInfo().setLayer(missing).setThumbnail(missing).setIsActive(missing);
    const event = new pb.FolderEvent().setUpdateFolder(missing);
    const update = new pb.LocalCache.UpdateBoardParam().setBoardName(missing);
    const found = [info.hasLayer(), event.hasUpdateFolder(), update.hasBoardName()];
    expect(found).toEqual([false, false, false]);
    expect(info.getThumbnail()).toBe('');
    for (const message of [info, event, update]) expect(message.serializeBinary()).toHaveLength(0);
  });

  it('writes no more of a number than a whole one', () => {
    const written = (id: number) =>
      pb.Undo.deserializeBinary(new pb.Undo().setMessageId(id).serializeBinary()).getMessageId();
    const large = 2 ** 32;
    // The large pair lies beyond 32 bits, where cutting off the fraction with a bitwise operator
    // would also lose the high bits. The negative ones show rounding toward zero: -0.5 gives 0,
    // not -1.
    expect([0.5, -0.5, large + 0.5, -large - 0.5].map(written)).toEqual([0, 0, large, -large]);
  });

  it('gives bytes in both forms and takes both', () => {
    const user = new pb.PageUser().setAvatar('AQI=');
    expect(user.getAvatar_asU8()).toEqual(new Uint8Array([1, 2]));
    expect(hex(user.serializeBinary())).toBe('1a020102');
    expect(user.setAvatar(new Uint8Array([1, 2])).getAvatar_asB64()).toBe('AQI=');
  });

  it('starts with the values that it is given by field number', () => {
    const undo = new pb.Undo();
    // The place in the array decides the field: `undo` is at index 10, `'g'` at index 14. The
    // nulls leave their fields unset, and the case of the oneof follows from which member has a
    // value.
    const event = new pb.BatchCanvasEvents.CanvasEvent([...Array(10), undo, null, null, null, 'g']);
    expect([event.getUndo(), event.getRedo(), event.getGuestId()]).toEqual([undo, undefined, 'g']);
    expect(event.getActionCase()).toBe(pb.BatchCanvasEvents.CanvasEvent.ActionCase.UNDO);
  });

  it('shows itself as a plain record', () => {
    const info = new pb.ClipboardInfo().setBoardId('b');
    info.addParagraphNodes().setText('t');
    info.getImageMapMap().set('k', new Uint8Array([1]));
    expect(info.toObject()).toEqual({
      boardId: 'b',
      imageMapMap: [['k', new Uint8Array([1])]],
      pageEvent: undefined,
      pageId: '',
      paragraphNodesList: [{ text: 't' }],
    });
    expect(new pb.AnnotationFilter().toObject()).toEqual({ comment: 0, sticker: undefined });
  });
});
