/*
 * Builds three messages as material for timing encoders and decoders: a small one, a long list of
 * page events of three kinds, and a nested one of threads with their comments. The contents follow
 * from loop indexes and constants alone, not from chance or the clock, so figures from different
 * runs can be compared. The messages are made once, when the module is loaded, and are shared by
 * its importers.
 */
import * as pb from '#protocol';

/**
 * Padding to four digits keeps the identifiers of one kind equally long up to index 9999: guest 7
 * becomes `guest0007-7c1e-4b0a-9d53`.
 */
const id = (kind: string, index: number) =>
  `${kind}${String(index).padStart(4, '0')}-7c1e-4b0a-9d53`;
const inEnvelope = (event: pb.ComposerEvent) =>
  new pb.PlimMessage().setGuestId(id('guest', 1)).setComposerEvent(event);

function presenceUpdate(): pb.PlimMessage {
  const viewport = new pb.UpdateGuestViewport()
    .setGuestId(id('guest', 1))
    .setBoardId(id('board', 1))
    .setPageId(id('page', 1))
    .setLeft(-120.5)
    .setTop(40.25)
    .setRight(1799.5)
    .setBottom(1240.25);
  return new pb.PlimMessage().setGuestEvent(new pb.GuestEvent().setUpdateGuestViewport(viewport));
}

function stroke(index: number): pb.PageEventAddDrawPath {
  // Taken as pairs of x and y, the 80 numbers are 40 points, one for each pressure below.
  // Math.fround rounds to single precision beforehand, so a 32-bit float holds the values without
  // further loss.
  const points = Array.from({ length: 80 }, (_, at) => Math.fround(index + 3.7 * at));
  const pressures = Array.from({ length: 40 }, (_, at) => Math.fround((at % 10) / 10));
  const path = new pb.DrawPath();
  path
    .addStrokes()
    .setId(index)
    .setLayerId('1')
    .setColor('#463FF4')
    .setWidth(4)
    .setPointsXYList(points)
    .setPressuresList(pressures);
  return new pb.PageEventAddDrawPath().setDrawPath(path);
}

function note(index: number): pb.PageEventAddMagnet {
  const text = new pb.Text().setContent(`Idea ${index}: ask the users`).setFontSize(16);
  // These identifiers grow with the index, from 15 digits for note 1 to 18 for note 2998. They are
  // strings because a number is no longer exact for every integer above 9007199254740991.
  const magnet = new pb.Magnet()
    .setMagnetId(`90071992547409${index}`)
    .setLayerId('1')
    .setPositionX(index * 10)
    .setPositionY(120)
    .setScale(1)
    .setPostIt(new pb.PostIt().setText(text).setBackgroundColor('#FFE58A').setWidth(200));
  return new pb.PageEventAddMagnet().setMagnet(magnet);
}

function pageSnapshot(): pb.PlimMessage {
  const page = new pb.PageFile().setPageId(id('page', 1)).setCommitIndex(3000);
  for (let index = 0; index < 3000; index++) {
    const event = page
      .addPageEvents()
      .setGuestId(id('guest', index % 7))
      .setUserId(id('user', index % 5))
      .setMessageId(index + 1)
      .setTimestamp(1_700_000_000_000 + index * 250);
    // The remainder picks the kind: entries 0, 3, 6 add a stroke, 1, 4, 7 a note, and 2, 5, 8 move
    // something, which makes 1000 of each.
    if (index % 3 === 0) event.setAddDrawPath(stroke(index));
    else if (index % 3 === 1) event.setAddMagnet(note(index));
    else {
      event.setTransformMagnet(
        new pb.PageEventTransformMagnet()
          .setMagnetId(`90071992547409${index}`)
          .setMask(pb.PageEventTransformMagnet.Mask.POSITION)
          .setPositionX(index)
          .setPositionY(-index),
      );
    }
  }
  const snapshot = new pb.PagesSnapshot().setPageFilesList([page]).addAllPageIds(id('page', 1));
  return inEnvelope(new pb.ComposerEvent().setPagesSnapshot(snapshot));
}

function attachmentsSnapshot(): pb.PlimMessage {
  const attachments = new pb.Attachments();
  const records = new pb.AttachmentUserRecords().setThreadsShow(true);
  const time = 1_700_000_000_000_000_000;
  for (let index = 0; index < 20; index++) {
    attachments
      .addUsers()
      .setUserId(id('user', index))
      .setDisplayName(`Zoë Müller ${index}`)
      .setAvatarUrl(`https://files.example.com/avatars/${id('user', index)}.png`);
  }
  for (let index = 0; index < 500; index++) {
    // Fifty threads share a page. Threads 0 to 49 look up entry 0 and threads 50 to 99 entry 1;
    // the lookup finds nothing only at 0, 50, 100 and so on, and there the page is added, so 500
    // threads make ten pages.
    const page = attachments.getPageAttachmentsList()[Math.floor(index / 50)];
    const thread = (page ?? attachments.addPageAttachments().setPageId(id('page', index)))
      .addThreads()
      .setThreadId(id('thread', index))
      .setCreator(id('user', index % 20))
      .setCreatedAt(time + index * 1_000_000)
      .setOrder(index + 1)
      .setX(index * 12.5)
      .setY(index * 3.25)
      .setMsg('Should this arrow not point to the other box? The flow starts there.');
    // Threads get 0, 1, 2 and 3 replies by turns, 750 in all. Four numbers are set aside for each
    // thread, so identifiers never meet: thread 7 has comments 28, 29 and 30.
    for (let reply = 0; reply < index % 4; reply++) {
      thread
        .addComments()
        .setCommentId(id('comment', index * 4 + reply))
        .setCreator(id('user', reply))
        .setCreatedAt(time + reply)
        .setOrder(reply + 1)
        .setMsg('Yes – moved it. Thanks!');
    }
    records.addThreadRecords().setThreadId(id('thread', index)).setReadUntil(2).setReadAt(time);
  }
  return inEnvelope(new pb.ComposerEvent().setAttachments(attachments.setUserRecords(records)));
}

/**
 * The bench prints a key behind `encode ` or `decode ` in a column of 36 characters, so a key
 * longer than 29 would push its row out of line.
 */
export const samples = {
  'presence update': presenceUpdate(),
  'page snapshot, 3000 entries': pageSnapshot(),
  'attachments, 500 threads': attachmentsSnapshot(),
};
