### Texts of the phone's interface. Groups take the text's name as "id".

## The page about the application

AboutPlimPage = { $id ->
   *[AboutPlim] About Plim
}

## Boards

BoardItem = { $id ->
   *[Untitled] Untitled
}
BoardPage = { $id ->
    [OnPage] on Page
   *[UnattachedComments] Unattached Comments
}

## The canvas

Canvas = { $id ->
    [Actions] Edit or delete this comment
    [AllThreads] All comments
    [NextPage] Next page
    [PreviousPage] Previous page
    [Reopen] Reopen
    [Resolve] Mark as resolved
   *[UnreadThreads] Comments, some unread
}

## Comments

Comments = { $id ->
    [Add] Add Comment
    [AddComment] Add a comment.
    [All] All
    [AllComments] All Comments
    [COMMENTS] Comments
    [Cancel] Cancel
    [CurrentPage] Current Page
    [DeleteComment] Delete Comment
    [DeleteThread] Delete Thread
    [Done] Done
    [EXIT] Exit
    [EditComment] Edit Comment
    [Empty] There are no comments yet.
        Tap anywhere on the canvas to add a comment.
    [NotLoaded] Comments haven’t loaded yet.
    [OtherPage] Other Pages
    [Replies] Replies
    [Reply] Reply
    [ReplyComment] Reply to Comment
    [Resolved] Resolved
    [TapTip] Tap to add or view a comment
    [Unattached] Unattached Comments
    [Unread] Unread
    [UnreadComments] Unread Comments
    [Unresolved] Unresolved
   *[UnresolvedComments] Unresolved Comments
}

## Home

HomePage = { $id ->
    [ClipboardNoBoard] No board link in clipboard
    [InfoPrivateFolders] Private Folders
    [InfoWorkspaceFolders] Workspace Folders
    [MainEmptyDes] Nobody has created a board in this channel yet.
        Adding boards in the mobile app is in development.
        Until then, create one in your browser at
    [MainEmptyTitle] Oops! No board here
    [OpenBoardNoPermission] You can’t open this board
   *[PersonalTeam] Personal Space
}

## Joining a board

JoinBoardPage = { $id ->
    [CodeLengthWarn] Code has 10 digits
    [HelpText] To get a code, ask someone to tap the Share or Invite button at the top right corner.
    [HelpTitle] How do I get this code?
    [InvalidCode] The invitation code is no longer valid.
    [InvalidCodeDesc] Please try again. An invitation code expires in 5 minutes. Please use it as soon as you get the code.
    [Join] Join
    [JoinBoard] Join a board with code
    [JoinFailed] Couldn’t join the board
   *[PleaseEnterCode] Please enter a 10-digit board code.
}

## Signing in

LoginPage = { $id ->
    [Apple] Continue with Apple
    [CheckEmailTitle] Please Check Your Email
    [Email] Sign in with Email
    [EmailAddress] Email address
    [EmailHasResend] Email has been resent
    [EmailLogin] Continue
    [EmailSendFailed] Email send failed
    [EmailSignInDescription1] We just sent an email to
    [EmailSignInDescription2] This page will refresh automatically once your email is confirmed.
    [EmailSignInDescription3] Didn’t receive the email?
    [EmailSignInResend] Resend
    [FindBoard] Sign in to open the board
    [Google] Continue with Google
    [LoginFailed] Sign in failed
    [Microsoft] Continue with Microsoft
    [NetworkFailed] Network disconnected
    [SSOSignIn] Sign In with SSO
    [SSOSignInBack] Sign in with a different email
    [SSOSignInDescription1] We detected the email
    [SSOSignInDescription2] you entered is enforced through SSO, please sign in with SSO.
    [SignIn] Sign in
    [Slack] Continue with Slack
   *[WithSSOTitle] Please Sign In with SSO
}

## Confirmations

ModalAlert = { $id ->
    [Cancel] Cancel
    [CheckEmail] Please confirm in the email
    [CheckEmailSub] You will sign out immediately after your confirmation
    [DeleteAccountDescription] You will receive an email to go through the process of account deletion.
    [DeleteAccountTitle] Delete account?
    [Message] You can only view your boards when you sign in again
    [OwnsWorkspace] Hand over your workspace first
    [RemoveDone] Done
    [RemoveOldApp] Remove the old app
    [RemoveOldAppDesc] An older Plim app is still installed on this phone. Please remove it, then tap Done.
    [SendEmail] Send email
    [SendEmailFailed] Couldn’t send the email
    [SignOut] Sign Out
    [UpdateCancel] Later
    [UpdateConfirm] Update
    [UpdateMessage] A new version of Plim is available. Update to keep everything working.
    [UpdateTitle] Update Plim
   *[Warn] Continue to sign out?
}

## The side menu

MoreAlert = { $id ->
    [About] About Plim
    [Clipboard] Join with url from clipboard
    [Code] Join with code
    [DeleteAccount] Delete account
    [GetFailed] Couldn’t open the board
    [JoinBoard] JOIN BOARD
    [Login] Scan to login on Plim
    [More] MORE
    [Scan] Scan to join a board
   *[SignOut] Sign Out
}

## The network

Network = { $id ->
    [BadNetwork] Network Disconnected
    [Reconnected] Network Reconnected
   *[TryAgain] Please check your network and reconnect
}

## What icons are for, told to those who can't see them

Navigation = { $id ->
    [Back] Back
    [Channels] Channels
    [Close] Close
    [Menu] Menu
    [Page] Page
   *[Scan] Scan a QR code
}

## Boards found by link or code

OpenBoardAlert = { $id ->
    [Cancel] Cancel
   *[Open] Open
}
ScanPage = { $id ->
    [GetFailed] No board found for this code
    [LoginFailed] Login failed, try a new code
    [PlaceQR] Place the QR code inside the frame
    [QRCode] QR Code
   *[QRCodeFailed] The QR code is not recognized
}

## Channels

channel-name = { $id ->
    [ALL_BOARDS] All boards
    [DELETED_BOARDS] Trash
    [PRIVATE_BOARDS] Private
    [RECENT] Recent
    [SEARCH] Search
    [SHARED_WITH_ME] Shared with me
    [STARRED_BOARDS] Starred
    [TEAM_BOARDS] Team boards
    [TEMPLATES] Templates
   *[other] { $id }
}

## Notices, for which there is one line

board-delete = This board is no longer available
comment-add-comment-failed = Couldn’t add the comment
comment-always-show-failed = Couldn’t change the comments
comment-delete-comment-failed = Couldn’t delete the comment
comment-edit-comment-failed = Couldn’t change the comment
comment-reply-kept = Comment closed. Your reply is kept
comment-resolve-thread-failed = Couldn’t change the thread
default-name = Someone
toast-board-deleted = The board is no longer available
toast-export-pdf-cancel = The PDF wasn’t exported
toast-export-pdf-failed = Couldn’t export the PDF
toast-export-pdf-success = PDF exported
toast-exporting-pdf = PDF export…

## What a team offers

team-feature-1 = Boards and folders that belong to the team
team-feature-2 = Templates for everyone in the team
team-feature-3 = Roles that say who may edit and who may view
team-feature-4 = One place to manage members
