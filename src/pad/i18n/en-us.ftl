### Texts of the tablet's interface. Boards are called canvases here.
### After a change: npm run generate

## Words shared by many screens

default-cancel = Cancel
default-clear = Clear
default-close = Close
default-continue = Continue
default-done = Done
default-edit = Edit
default-email-address = Email address
default-follow = Follow
default-got-it = Got it
default-loading = Loading
default-name = Someone
default-ok = OK
default-reject = Not now
default-remove = Remove
default-save = Save
default-set = Set
default-skip = Hide
default-unskip = Show
default-untitled = Untitled

## Dialogs

input-modal-keyboard-done = Done
update-alert = { $id ->
    [deprecated] A new version is available
    [deprecated-info] Update the app to get the latest features and fixes.
    [not-supported] Please update the app
    [not-supported-info] This version no longer works with the service. Install the latest one to go on.
   *[update-now] Update now
}

## Channels and teams

channel-name = { $id ->
    [ALL_BOARDS] All canvases
    [DELETED_BOARDS] Trash
    [PRIVATE_BOARDS] Private
    [RECENT] Recent
    [SEARCH] Search
    [SHARED_WITH_ME] Shared with me
    [STARRED_BOARDS] Starred
    [TEAM_BOARDS] Team canvases
    [TEMPLATES] Templates
   *[other] { $id }
}
team-feature-1 = Canvases and folders that belong to the team
team-feature-2 = Templates for everyone in the team
team-feature-3 = Roles that say who may edit and who may view
team-feature-4 = One place to manage members

## Toasts

toast-broken-image = This picture can’t be read
toast-copy-text = Copy my text
toast-link-open-failed = Couldn’t open the canvas from this link
toast-link-open-failed-no-permission = You don’t have access to the canvas of this link
toast-login-failed = { $reason ->
    [address] Check the email address and try again.
    [link] This sign-in link is too old, or it was asked for on another device.
   *[unknown] Couldn’t sign you in. Please try again.
}
toast-network-request-failed = No connection. Check your network and try again.
toast-network-slow = The connection is slow. Please try again.
toast-object-exceed-area = Objects can’t be moved beyond the canvas
toast-resend-email = Email sent again
toast-sign-in-not-kept = You’re signed in until the app closes. This device couldn’t remember you.
toast-sign-out-unfinished = This device still remembers your sign-in. Keep the app open for a while.
toast-slow-request = This is taking a while…

## Sign-in

login-sign = Sign in or sign up
login-please-sign-sso = Sign in with SSO
login-please-check-email = Check your email
login-join-with-10-code = Enter a join code
login-join-with-code = Join with a code
login-back-to-sign = Back to sign-in
login-or-use-other-accounts = or continue with
login-provider = { $id ->
    [apple] Continue with Apple
    [google] Continue with Google
    [microsoft] Continue with Microsoft
   *[slack] Continue with Slack
}
login-email-info-1 = We’ve sent an email to{ " " }
login-email-info-2 = Open the link in it, and you’re signed in here.
login-email-info-3 = Nothing there? Look in your spam folder.
login-email-resend = Send it again
login-sign-sso-info-1 = Your organization signs in{ " " }
login-sign-sso-info-2 = { " " }with its own single sign-on (SSO).
login-sign-sso = Continue with SSO
login-sign-sso-other-email = Use another email address
login-footer-info-1 = By continuing, you agree to the{ " " }
login-footer-link-1 = Terms of Service
login-footer-info-2 = { " " }and the{ " " }
login-footer-link-2 = Privacy Policy
login-footer-info-3 = .
login-saving = Saving what you drew, then you’re signed in…
login-unsaved-title = Some of your drawing isn’t saved yet
login-unsaved-info = Your last strokes, here or on another canvas, haven’t reached the service. They stay on this tablet, also if you sign in now, and are saved once you open their canvas online.
login-unsaved-go-on = Sign in anyway

## Joining with a code

home-top-bar-join-label = Join a canvas
join-code-label = Join code of ten digits
join-help = Have a join code?
join-help-info = Its ten digits are on the canvas, under “Invite”.
join-loading = Joining…
join-error = Couldn’t join with this code
join-error-info = Check the digits and your connection, or ask for a new code: codes expire.
join-no-permission = You don’t have access to this canvas
join-no-permission-ask = Ask its owner to invite you.

## What is done with canvases and folders

default-delete = Delete
default-i-understand = Got it
default-leave = Leave
default-move = Move

menu-toast-new-board-failed = Couldn’t create a canvas. Check your connection.
toast-guest-may-not-add = You’re a guest in this workspace. Only its members can add canvases.
menu-toast-new-board-label = A new canvas deletes yours for good unless you sign in.
menu-toast-new-board-negative = Keep them
menu-toast-new-board-positive = Replace

toast-board-action-done = { $id ->
    [duplicate] Canvas duplicated
    [duplicateToAllCanvases] Canvas duplicated to your own canvases
    [movingOut] Moved out of the folder
   *[templateDuplicate] Template duplicated
}
toast-board-action-failed = { $id ->
    [duplicate] Couldn’t duplicate the canvas
    [duplicateToAllCanvases] Couldn’t duplicate the canvas
    [movingOut] Couldn’t move the canvas out of its folder
   *[templateDuplicate] Couldn’t duplicate the template
}
toast-star = “{ $boardName }” is starred
toast-star-failed = Couldn’t star “{ $boardName }”
toast-unstar = “{ $boardName }” isn’t starred anymore
toast-unstar-failed = Couldn’t take the star from “{ $boardName }”

toast-deleting-board = Deleting the canvas…
toast-deleting-boards = Deleting the canvases…
toast-duplicating = Duplicating…
toast-creating-board = Creating the canvas…
toast-deleting-folder = Deleting the folder…
toast-moving-board = Moving the canvas…
toast-moving-boards = Moving the canvases…
toast-undeleting-board = Restoring the canvas…
toast-undeleting-boards = Restoring the canvases…
toast-undeleting-failed = { $count ->
    [one] Couldn’t restore the canvas
   *[other] Couldn’t restore { $count } canvases
}
toast-no-folder = There’s no folder to move to. Create one first.

grid-toast-boards-deleted = { $channel ->
    [share] { $count ->
        [one] The canvas is no longer shared with you
       *[other] { $count } canvases are no longer shared with you
    }
    [trash] { $count ->
        [one] Canvas deleted for good
       *[other] { $count } canvases deleted for good
    }
    [elsewhere] { $count ->
        [one] Canvas deleted. It can’t be brought back here.
       *[other] { $count } canvases deleted. They can’t be brought back here.
    }
   *[other] { $count ->
        [one] Canvas moved to the trash
       *[other] { $count } canvases moved to the trash
    }
}
grid-toast-boards-deleted-failed = { $channel ->
    [share] { $count ->
        [one] Couldn’t remove the canvas
       *[other] Couldn’t remove { $count } canvases
    }
   *[other] { $count ->
        [one] Couldn’t delete the canvas
       *[other] Couldn’t delete { $count } canvases
    }
}
grid-toast-template-deleted = { $count ->
    [one] Template deleted
   *[other] { $count } templates deleted
}
grid-toast-template-deleted-failed = { $count ->
    [one] Couldn’t delete the template
   *[other] Couldn’t delete { $count } templates
}
grid-add-to-folder-success = Moved to “{ $folderName }”
grid-add-to-folder-failed = Couldn’t move to “{ $folderName }”
grid-move-board-disable = You don’t have permission to move this
left-channel-delete-folder-success = { $count ->
    [one] Folder deleted
   *[other] { $count } folders deleted
}
toast-folder-failed = { $id ->
    [delete] Couldn’t delete “{ $folderName }”
    [leave] Couldn’t leave “{ $folderName }”
   *[rename] Couldn’t rename “{ $folderName }”
}

## Names of canvases and folders

name-board-modal-title = Rename
toast-board-rename-fail = { $type ->
    [template] Couldn’t rename the template
   *[other] Couldn’t rename the canvas
}
modal-create-folder-title = New folder
modal-rename-folder-title = Rename folder
modal-create-folder-limit-title = { $type ->
    [team_edit] Everyone in { $name } can edit
    [team_view] Everyone in { $name } can view
   *[private] Only people you invite
}
modal-create-folder-limit-name = { $type ->
    [team_edit] Everyone can edit
    [team_view] Everyone can view
   *[private] Only people you invite
}
toast-creating-folder = Creating the folder…
left-channel-new-folder-success = Folder “{ $folderName }” created
left-channel-new-folder-failed = Couldn’t create the folder “{ $folderName }”

home-board-deleted-during = { $time ->
    [0] Less than a day left
    [one] { $time } day left
   *[other] { $time } days left
}
home-board-modified-during = { $unit ->
    [year] { $time ->
        [one] Edited a year ago
       *[other] Edited { $time } years ago
    }
    [month] { $time ->
        [one] Edited a month ago
       *[other] Edited { $time } months ago
    }
    [day] { $time ->
        [one] Edited yesterday
       *[other] Edited { $time } days ago
    }
    [hour] { $time ->
        [one] Edited an hour ago
       *[other] Edited { $time } hours ago
    }
    [minute] { $time ->
        [one] Edited a minute ago
       *[other] Edited { $time } minutes ago
    }
   *[second] Edited just now
}

## Questions and notices about canvases and folders

board-deleted-modal = { $id ->
    [title] This canvas is gone
    [info] Somebody deleted it for good, or took it offline.
   *[positive] Back to the canvases
}
board-no-access-modal-title = You can’t see this canvas
board-no-access-modal-detail = Its owner doesn’t share it with you anymore. Ask them if you still need it.
board-no-access-modal-okay = Back to the canvases

modal-delete-folder-title = Delete “{ $name }”?
modal-delete-team-folder-info = It goes for everyone in the workspace and can’t be brought back. Its canvases go to the trash of those who made them, or to yours if they’re no longer members.
modal-delete-personal-folder-info1 = Your canvases in it go to the trash. Those that others put into it go back to them.
modal-delete-personal-folder-info2 = The folder itself can’t be brought back.
modal-delete-folder-elsewhere-info = The canvases in it go with it. None of this can be brought back here.
no-edit-permission-modal-title = You can only view this folder
no-edit-permission-modal-content = To put canvases into it, ask its owner to let you edit.
no-filing-from-here-title = Canvases can’t be moved from this list
no-filing-from-here-info = Open “Private” or the folder that they’re in, and drag them from there.

move-canvas-confirm-title = { $type ->
    [move-in] Move { $count ->
        [one] the canvas
       *[other] { $count } canvases
    } to “{ $name }”?
    [move-in-from] Move { $count ->
        [one] the canvas
       *[other] { $count } canvases
    } to “{ $name }”?
    [move-out] Move { $count ->
        [one] the canvas
       *[other] { $count } canvases
    } out of “{ $name }”?
   *[other] Move { $count ->
        [one] the canvas
       *[other] { $count } canvases
    }?
}
move-canvas-confirm-content = { $type ->
    [move-in] Everyone who can open “{ $name }” will be able to open { $count ->
        [one] it
       *[other] them
    }.
    [move-in-from] Everyone who can open “{ $name }” will be able to open { $count ->
        [one] it. People who could open it only through its old folder lose access.
       *[other] them. People who could open them only through their old folder lose access.
    }
    [move-out] People who could open { $count ->
        [one] it
       *[other] them
    } only through “{ $name }” lose access.
   *[other] Other people may gain or lose access.
}

confirm-delete-canvas = { $forever ->
    [true] Delete { $type ->
        [template] { $count ->
            [one] the template
           *[other] { $count } templates
        }
       *[other] { $count ->
            [one] the canvas
           *[other] { $count } canvases
        }
    } for good?
   *[false] { $count ->
        [one] Delete the canvas?
       *[other] Delete { $count } canvases?
    }
}
confirm-delete-canvas-content = { $forever ->
    [true] { $type ->
        [template] { $count ->
            [one] “{ $name }” goes for everyone who uses it.
           *[other] “{ $name }” and the others go for everyone who uses them.
        }
       *[other] { $count ->
            [one] “{ $name }” can’t be brought back.
           *[other] “{ $name }” and the others can’t be brought back.
        }
    }
   *[false] { $count ->
        [one] “{ $name }” goes to the trash, also for everyone it is shared with. You can bring it back from there.
       *[other] “{ $name }” and the others go to the trash, also for everyone they are shared with. You can bring them back from there.
    }
}
confirm-delete-canvas-elsewhere = { $count ->
    [one] “{ $name }” can’t be brought back here.
   *[other] “{ $name }” and the others can’t be brought back here.
}
template-cannot-recover = { $count ->
    [one] A template can’t be brought back.
   *[other] Templates can’t be brought back.
}

share-modal-remove = Remove
share-remove-modal-leave-title = Leave “{ $name }”?
share-remove-modal-title = Remove { $userName } from “{ $name }”?
share-remove-modal-info-board = { $userName } won’t be able to open the canvas anymore, unless it’s open to them through its folder, the workspace or a link.
share-remove-modal-info-folder = { $place ->
    [workspace] { $userName } won’t be able to open the folder anymore, unless it’s open to the workspace. Their canvases stay in it.
   *[own] { $userName } won’t be able to open the folder anymore. Their canvases in it go back to them.
}
share-remove-modal-info-leave-board = You won’t be able to open the canvas anymore, unless it’s open to you through its folder, the workspace or a link.
share-remove-modal-info-leave-folder = { $place ->
    [workspace] You won’t be able to open the folder anymore, unless it’s open to the workspace. Your canvases stay in it.
   *[own] You won’t be able to open the folder anymore, unless somebody invites you again. Your canvases in it come back to you.
}

## Sharing canvases and folders

share-rename-modal-title = Name the canvas first
share-rename-modal-text = The people you share it with see the name.
share-rename-modal-placeholder = Name of the canvas
share-rename-modal-save = Save
share-rename-modal-skip = Not now

share-modal-title = Share “{ $name }”
share-modal-input-info = Invite people
share-modal-input-placeholder = Email addresses
share-modal-share = Invite
share-modal-content-participant = People with access
share-modal-content-recent = Recently invited
share-modal-people-unknown = Couldn’t load who has access. Check your network.
share-modal-content-owner = Owner
share-modal-forget = Forget { $name }
share-modal-you = { " (you)" }
share-modal-can-edit = Can edit
share-modal-can-view = Can view
share-modal-leave = Leave
share-modal-permission-of = What { $name } may do: { $permission }
share-modal-permission-of-invited = What the people you invite may do: { $permission }
share-modal-permission-of-link = What the link allows: { $permission }
share-modal-view-disabled-tip = Everyone who may edit the folder may edit its canvases.
share-modal-people-in-folder = People in “{ $name }”
share-modal-user-can-access = Have access
share-modal-user-can-edit = Can edit: { $name }
share-modal-user-can-view = Can view: { $name }
share-conflict-mark = More about what { $name } may do
share-conflict-tips = { $type ->
    [team_edit] { $name } can edit all the same, as everyone in the workspace can.
    [public_edit] { $name } can edit all the same, as everyone with the link can.
    [anon_edit] { $name } can edit all the same, as everyone with the link can.
   *[folder] { $name } can edit all the same, as someone who may edit the folder.
}

share-modal-quick-share = General access
share-modal-limit-name = { $type ->
    [private] Only people you invite
    [team] Everyone in { $name }
    [domain] Everyone at { $name } with the link
   *[public] Anyone with the link
}
share-modal-limit-title = { $type ->
    [private] Only invited people
    [team] Everyone in { $name }
    [domain] Everyone at { $name } with the link
   *[public] Anyone with the link
}
share-modal-limit-tips = { $type ->
    [private] Others can’t open the link.
    [team] Everybody else needs an invitation.
    [domain] They sign in with an address of { $name }.
   *[public] They don’t need an invitation.
}
share-modal-folder-limit-tips = { $type ->
    [team] All members of { $name } find the folder.
   *[private] Other members of { $name } don’t see the folder.
}
share-modal-limit-by-domain-default = the owner’s company
share-modal-limit-by-team-default = the owner’s workspace
share-modal-permission-disabled-tips = { $shareType ->
    [team] The canvas lies in a folder that is open to the workspace, and is as open as that.
   *[other] The canvas lies in a folder that is open to the workspace.
}

share-modal-copy-link = Copy link
share-modal-share-to-apps = Share the link with other apps
share-modal-get-code = Get a join code
share-modal-create-code = Getting a code…
share-modal-copy-code = Copy { $code }
share-modal-code-copied = Join code copied
share-modal-code-expired = The join code has expired
toast-get-code-failed = Couldn’t get a join code. Try again.
toast-get-code-refused = Only people who can edit the canvas can get a join code.
toast-link-copied = Link copied

share-modal-only-team-user = Only members of the workspace can be invited to its folders.
share-modal-share-board-to-me = That’s your own address. The canvas is open to you already.
share-modal-share-folder-to-me = That’s your own address. The folder is open to you already.
email-input-invalid = This isn’t an email address.
email-input-remove = Remove { $email }
toast-can-not-share = { $name }, the canvas is open to you already
toast-invite-success = Invitation sent
toast-invite-failed = Couldn’t send the invitation
toast-invite-refused = Only people who can edit it can invite others.
toast-remove-success = Removed
toast-remove-failed = Couldn’t remove it
share-modal-remove-success = Removed from the folder
share-modal-remove-failed = Couldn’t remove them from the folder
share-modal-update-failed = Couldn’t change who has access
share-modal-update-user-failed = Couldn’t change what they may do

## Moving canvases

move-boards-modal-title = { $count ->
    [one] Move canvas to folder
   *[other] Move { $count } canvases
}
move-boards-modal-share-with = Shared with { $users }
toast-move-board-to-folder-forbidden = You may not add canvases to this folder.

## Menu of a canvas

home-board-item-dropdown-item = { $id ->
    [delete] Delete
    [deleteTemplate] Delete
    [duplicate] Duplicate
    [duplicateTemplate] Duplicate
    [editTemplate] Edit
    [hardDelete] Delete for good
    [move] Move to folder
    [moveOut] Move out of folder
    [previewTemplate] Preview
    [remove] Give up access
    [rename] Rename
    [renameTemplate] Rename
    [restore] Restore
    [star] Star
   *[unstar] Remove star
}

## Teams

userflow-leave-team-failed = Couldn’t leave the workspace

## Pages, frames and layers

toast-create-page-exceed = A canvas can’t have more than 100 pages
toast-page-created = Page added
toast-page-created-failed = Couldn’t add a page
toast-page-duplicated = Page duplicated
toast-page-duplicated-failed = Couldn’t duplicate the page
toast-page-duplicate-limit = That would make more than 100 pages
toast-page-deleted = { $count ->
   *[other] Page deleted
}
toast-pages-deleted = { $count ->
   *[other] { $count } pages deleted
}
toast-page-deleted-failed = Couldn’t delete the page
toast-page-renamed-failed = Couldn’t rename the page
toast-landing-view-failed = Couldn’t change the first view
toast-frame-failed = { $id ->
    [add] Couldn’t add the frame
    [change] Couldn’t change the frame
   *[delete] Couldn’t delete the frame
}
frame = { $id ->
    [also-add-frame] Also add it to the presentation
    [pan-to-add] Move the canvas to what the frame is to show
    [pan-to-edit] Move the canvas to what the frame is to show from now on
    [pan-to-landing] Move the canvas to what people are to see first
   *[title] First view
}
panel-title = { $id ->
    [add-page] Add pages
    [delete-page] Delete pages
    [presentation] Presentation
   *[page] Pages
}
panel-action = { $id ->
    [full] Show in the whole window
    [layers] Layers
    [add-page] Add a page
    [add-frame] Add a frame
    [add-layer] Add a layer
    [back] Back to the pages
    [small] Small list over the canvas
   *[present] Present
}
dropdown-page = { $id ->
    [add-above] Add page above
    [add-below] Add page below
    [duplicate] Duplicate
    [edit-layer] Layers
    [add-title] Add name
    [edit-title] Rename
    [rename-layer] Rename layer
    [delete] Delete
    [add-pages] Add pages
    [delete-pages] Delete pages
    [skip] Hide frames
    [unskip] Show hidden frames
    [delete-frames] Delete frames
   *[back] Back to the canvas
}
pagination-action-toast = { $target ->
    [pages] { $count ->
        [0] Choose pages
        [one] 1 page chosen
       *[other] { $count } pages chosen
    }
   *[presentation] { $count ->
        [0] { $mode ->
            [skip] Choose frames to hide
            [unskip] Choose frames to show
           *[delete] Choose frames
        }
        [one] 1 frame chosen
       *[other] { $count } frames chosen
    }
}
modal-delete-page-title = Delete for good?
modal-delete-page-info = Page { $index } and everything on it will be deleted.
modal-delete-pages-info = { $count } pages and everything on them will be deleted.
modal-delete-pages-frames-title = Delete frames?
modal-delete-pages-frames-info = A page whose overview you chose will be deleted with everything on it.
info-can-not-undo = This can’t be undone.
frame-dropdown = { $id ->
    [add] Add frame to page { $index }
    [skip] Hide
    [unskip] Show
    [edit] Change view
    [delete-page] Delete page
   *[delete-frame] Delete frame
}
frame-effect = { $id ->
    [kPan] Pan
    [kDissolve] Dissolve
    [kMoveIn] Move in
    [kMoveOut] Move out
    [kPush] Push
    [kSlideIn] Slide in
    [kSlideOut] Slide out
   *[kNone] None
}
frame-transition = Transition to the next page
frame-direction = { $id ->
    [kLeft] To the left
    [kRight] To the right
    [kUp] Upwards
   *[kDown] Downwards
}
layer = Layer
layer-annotation = Annotations
layer-content = Content
layer-background = Background
toast-layer-locked = This layer is locked
toast-layer-hidden = This layer is hidden
layer-action = { $id ->
    [add-above] Add layer above
    [add-below] Add layer below
    [hide] Hide
    [duplicate] Duplicate
    [lock] Lock
    [unlock] Unlock
    [rename] Rename
    [delete] Delete
    [clear] Clear
   *[show] Show
}

## Guided tours

tip-of = of
tip-back = Back
tip-canvas = { $id ->
    [title-emoji] { $index ->
        [0] 👋
        [6] ✨
        [7] 🎉
       *[other] {""}
    }
    [title] { $index ->
        [0] Welcome to your canvas
        [1] Your tools
        [2] Pens wait at the top
        [3] Take a pen
        [4] Arrange your pens
        [5] Add pens of your own
        [6] Which pens do you like?
       *[other] Everything else
    }
    [info] { $index ->
        [0] Nice to have you here, { $userName }. Shall we show you how to draw and write?
        [1] Write, select, point at things, and add shapes, notes and pictures: tap what you need.
        [2] Tap the pen at the top of the toolbar whenever you want to draw.
        [3] Tap a pen to draw with it. Tap it again to change its color and thickness.
        [4] Hold a pen and drag it to another place. Drag it down to the bin to remove it.
        [5] Tap the plus for another pen, and set it up as you like.
        [6] You can change this in the settings at any time.
       *[other] Text, shapes, notes and pictures wait down here. That’s all you need to know!
    }
    [negative] Skip
    [positive] { $index ->
        [0] Show me
       *[other] Next
    }
    [positive-emoji] {""}
   *[single-positive] { $index ->
        [7] Start drawing
       *[other] {""}
    }
}
tip-browser = { $id ->
    [title-emoji] { $index ->
        [0] 👋
        [6] 🎉
       *[other] {""}
    }
    [title] { $index ->
        [0] Welcome, { $userName }
        [1] Start here
        [2] Your canvases
        [3] Start from a template
        [4] Keep things tidy
        [5] Grid or list?
       *[other] Make it yours
    }
    [info] { $index ->
        [0] This is where all your canvases are. Take a quick look around?
        [1] Create a canvas, or join somebody else’s with a code.
        [2] Your own canvases are here, and below them those that others share with you.
        [3] Templates save you the first steps. Keep your own here as well.
        [4] Folders keep together what belongs together. Drag canvases onto them.
        [5] Choose how you want to see your canvases.
       *[other] Your profile and the settings are up here.
    }
    [negative] Skip
    [positive] { $index ->
        [0] Show me
       *[other] Next
    }
    [positive-emoji] {""}
   *[single-positive] { $index ->
        [6] Get started
       *[other] {""}
    }
}
tip-presentation = { $id ->
    [title-emoji] 👀
    [title] You can still join
    [info] The presentation goes on. Tap here whenever you want to watch it.
    [negative] {""}
    [positive] {""}
    [positive-emoji] {""}
   *[single-positive] Got it
}
modal-toolbar-pens-style = Which pens do you like?
modal-toolbar-pens-style-info = The toolbar shows them this way. You can change it in the settings at any time.
modal-browser-display = Grid or list?
modal-browser-display-info = Choose how you want to see your canvases.

## Settings

default-reset = Reset
modal-general-settings = Settings
modal-general-settings-type = { $id ->
    [pencil] Pencil
    [advanced] Advanced
    [reset] Reset
   *[layout] Layout
}
modal-general-settings-option = { $id ->
    [real] Realistic
    [mini] Simple
    [grid] Grid
    [bottomLeft] Bottom left
    [bottomRight] Bottom right
    [left] Left
    [right] Right
    [system-default] Same as the device
    [switch-eraser] Switch to the eraser
    [switch-previous] Switch to the last tool
    [show-color-palette] Show the colors
    [ignore] Do nothing
    [finger] When drawn with a finger
    [hold] When held at the end
    [never] Never
   *[list] List
}
modal-general-settings-pagination = Pages
modal-general-settings-toolbar = Toolbar
modal-general-settings-pen-style = Pens
modal-general-settings-browser-display = Canvases
modal-general-settings-browser-display-info = Folders of which you have chosen otherwise stay as they are.
modal-general-settings-double-tap = Double tap
modal-general-settings-double-tap-info = What a double tap on the pencil does.
modal-general-settings-no-pencil = Draw with your finger
modal-general-settings-no-pencil-info = One finger draws, two move the canvas.
modal-general-settings-smart-texts = Handwriting to text
modal-general-settings-smart-texts-info = Turns what you write into typed text.
modal-general-settings-smart-objects = Sketches to shapes
modal-general-settings-smart-objects-info = Turns what you sketch into neat shapes.
modal-general-settings-reset-toolbar = Reset pens
modal-general-settings-reset-toolbar-info = Brings back the pens that the toolbar had at first.
modal-general-settings-reset-toolbar-confirm = Your own pens are replaced by those that the toolbar had at first.
modal-general-settings-reset-palette = Reset colors
modal-general-settings-reset-palette-info = Brings back the colors that the palette had at first.
modal-general-settings-reset-palette-confirm = Your own colors are replaced by those that the palette had at first.
modal-general-settings-reset-tip = Show tips again
modal-general-settings-reset-tip-info = Starts the guided tours from their beginning.
modal-general-settings-reset-tip-confirm = You’ll be shown around again, as if you were new here.

canvas-setting = Canvas settings
canvas-setting-color = { $id ->
    [BC00] White
    [BC01] Light gray
    [BC02] Cream
    [BC03] Pale blue
    [BC04] Black
   *[BC05] Dark gray
}
canvas-setting-grid = { $id ->
    [dot] Dots
    [square] Squares
    [graph] Graph paper
   *[solid] Plain
}
canvas-setting-background = Background
canvas-setting-pattern = Pattern
canvas-setting-failed = Couldn’t change the canvas
canvas-setting-smart-guide = Smart guides
canvas-setting-smart-guide-info = Show lines that help to align what you move.

## Profile

default-manage = Manage
modal-personal-profile-type = { $id ->
    [workspace] Workspaces
    [account-setting] Account
   *[app-integration] Cloud drives
}
modal-personal-profile-name = Name
modal-personal-profile-edit = Edit
modal-personal-profile-email = Email address
modal-personal-profile-upload = Change
modal-personal-profile-avatar-dropdown = { $id ->
    [camera] Take a photo
    [photo] Choose a photo
   *[file] Choose a file
}
modal-personal-profile-avatar-upload-failed = Couldn’t change your picture
modal-personal-profile-rename-failed = Couldn’t change your name
modal-personal-profile-option = { $id ->
    [connected] Connected
    [disconnect] Disconnect
   *[connect] Connect
}
modal-personal-profile-app-integration-info = Connect a drive to open its files, and to keep canvases there.
modal-personal-profile-workspace-info = Where you work with others.
modal-personal-profile-workspace-personal-name = Personal space of { $name }
modal-personal-profile-workspace-item-info = { $id ->
    [owner] Owner
    [admin] Admin
    [editor] Member
    [guest] Guest
    [personal] Just for you
   *[team] Workspace
}
modal-personal-profile-delete-account = Delete account
modal-personal-profile-delete-account-info = With all your canvases, for good

confirm-disconnect-app-modal-title = Disconnect { $appName }?
confirm-disconnect-app-modal-label = You won’t see the canvases on { $appName } here anymore. They stay on the drive.
confirm-disconnect-app-modal-commit = Disconnect
confirm-disconnected-success = Drive disconnected
confirm-disconnected-fail = Couldn’t disconnect the drive
modal-leave-team-title = Leave the workspace?
modal-leave-team-info = You won’t be able to open the folders of { $id } and what is open to its members anymore, unless you’re invited again.
modal-delete-account-title = Delete your account?
modal-delete-account-info = All your canvases and folders go with it, and nobody can bring them back. Enter your email address to go on.
modal-delete-account-input-placeholder = Your email address
modal-delete-account-check-title = { $id ->
    [next] Check your email
   *[failed] You own a workspace
}
modal-delete-account-check-info = { $id ->
    [next] We’ve sent you a link. Your account is deleted once you open it.
   *[failed] Its members would lose it together with your account. Hand it over to somebody else first.
}
modal-delete-account-check-button = { $id ->
    [next] Sign out
   *[failed] Manage workspaces
}
toast-delete-account-fail = Couldn’t ask for the deletion. Try again.

## Feedback

feedback-title = Send feedback
feedback-describe-issue = What went wrong, or what do you miss?
feedback-attach-file = Attachments
feedback-screenshot = Picture of the screen
feedback-user-upload = Picture or video
feedback-upload-notice = Something that shows what you mean
feedback-remove = Remove
feedback-notice-1 = Your feedback goes to us together with the app’s log files, in line with our{" "}
feedback-notice-2 = Privacy Policy
feedback-notice-3 = {" "}and{" "}
feedback-notice-4 = Terms of Service
feedback-notice-5 = .
feedback-cancel = Cancel
feedback-submit = Send
feedback-without-issue-error = Write a few words first
feedback-wait-compress = The attachment isn’t ready yet
feedback-exceed-max-limit = This file is too large
feedback-unavailable-os = Your version of the system can’t attach files here
feedback-submit-failed = Couldn’t send your feedback

## The home

home-back = Back to the canvases
canvas-tool = { $id ->
    [ellipse] Ellipse
    [eraser] Eraser
    [insert] Insert
    [laser] Laser
    [shape] Shape
    [hand] Hand
    [lasso] Lasso
    [line] Line
    [marker] Marker
    [note] Note
    [pen] Pen
    [rectangle] Rectangle
    [redo] Redo
    [select] Select
    [text] Text
   *[undo] Undo
}

toolbar-open = { $id ->
    [brushes] Brushes
   *[tools] Other tools
}
toolbar-add-pen = Add a pen
toolbar-edit-pen = Edit pen
toolbar-edit-pen-action = { $id ->
    [delete] Delete this pen
   *[close] Close
}
toolbar-clear-strokes = Clear strokes
toolbar-color-item-color = Color
toolbar-color-item-thickness = Thickness
toolbar-pick-color = Pick a color
toolbar-color-action = { $id ->
    [add] Add a color
    [delete] Delete this color
    [shade] Shade
    [hue] Hue
    [red] Red
    [green] Green
    [blue] Blue
    [code] Color code
   *[format] Format
}
color-name = { $id ->
    [red] Red
    [blue] Blue
    [violet] Violet
    [purple] Purple
    [green] Green
    [lime] Lime
    [turquoise] Turquoise
    [yellow] Yellow
    [pink] Pink
    [light-red] Light red
    [light-blue] Light blue
    [light-violet] Light violet
    [light-green] Light green
    [light-yellow] Light yellow
    [black] Black
    [dark-gray] Dark gray
    [gray] Gray
    [light-gray] Light gray
   *[white] White
}
toolbar-thickness = { $id ->
    [S] Very thin
    [M] Thin
    [L] Medium
    [XL] Thick
   *[XXL] Very thick
}
toolbar-laser = { $id ->
    [status_red] Red laser
    [status_green] Green laser
    [plim_blue] Blue laser
   *[fill_1] Laser
}
toolbar-line = { $id ->
    [none] Line
    [double] Arrow at both ends
   *[single] Arrow
}
toolbar-shape = { $id ->
    [rectangle] Rectangle
    [round_triangle] Rounded rectangle
    [circle] Ellipse
    [parallelogram] Parallelogram
    [triangle] Triangle
    [trapezoid] Trapezoid
    [rhombus] Rhombus
    [star] Star
    [right_triangle] Right triangle
   *[barrel] Barrel
}

default-sign-in = Sign in
trial-session = Without an account
home-top-bar-create-label = New canvas
home-top-bar-create-more = More ways to start a canvas
home-top-bar-feedback = Send feedback
home-top-bar-settings = Settings
home-top-bar-account = Your account
modal-personal-profile = Profile
modal-personal-profile-sign-out = Sign out

team-personal-space = Personal space
team-manage-workspace = Manage workspace
team-leave-workspace = Leave workspace

home-folders-back = Back to all folders
home-folders-show = Show folders and lists
home-folder-all-folder = All folders ({ $count })
home-folder-create-folder = New folder
home-folder-no-star-info = Star a folder to keep it here
home-folder-sign-in-title = Keep what you draw
home-folder-sign-in-info = Sign in to find your canvases on every device, sort them into folders and share them.

## The boards of the home

canvas-list-header-label = { $id ->
    [name] Name
    [user] People
    [folder] Folder
   *[time] Last edited
}
home-board-grid-header-recent = Recent canvases ({ $count })
home-board-grid-header-template = Templates ({ $count })
home-board-grid-header-board = Canvases ({ $count })
home-board-template-filter = { $id ->
    [all] All
    [mine] Mine
   *[public_template] Public
}
home-board-template-filter-with-count = { $id ->
    [mine] My templates ({ $count })
    [public_template] Public templates ({ $count })
   *[all] All templates ({ $count })
}
home-board-time-ago = { $unit ->
    [year] { $time ->
        [one] A year ago
       *[other] { $time } years ago
    }
    [month] { $time ->
        [one] A month ago
       *[other] { $time } months ago
    }
    [day] { $time ->
        [one] Yesterday
       *[other] { $time } days ago
    }
    [hour] { $time ->
        [one] An hour ago
       *[other] { $time } hours ago
    }
    [minute] { $time ->
        [one] A minute ago
       *[other] { $time } minutes ago
    }
   *[second] Just now
}
home-star = Star “{ $name }”
home-board-menu = More for “{ $name }”
action-create-template = New template
create-canvas-custom-failed = Couldn’t create the template. Please try again.
drag-board-info = { $name }
drag-boards-info = { $count ->
    [one] 1 canvas
   *[other] { $count } canvases
}

empty-page = { $id ->
    [title] { $type ->
        [shared] Nothing is shared with you yet
        [search] No canvas matches “{ $searchText }”
        [starred] No starred canvases yet
        [trash] The trash is empty
        [folder] This folder is empty
       *[workspace] No canvases here yet
    }
   *[info] { $type ->
        [shared] When somebody invites you to a canvas, you’ll find it here.
        [search] Try fewer letters, or another part of its name.
        [starred] Tap the star of a canvas to have it close at hand.
        [trash] What you delete stays here for a while. You can bring it back.
        [folder] Create a canvas here, or drag others onto the folder.
       *[workspace] Create one to start drawing.
    }
}
home-folders-empty = No folders yet
home-folders-empty-info = Keep canvases together that belong together.
home-folders-empty-guest-info = Folders that others share with you show here.
home-folders-failed = Couldn’t load your folders
home-boards-failed-title = Couldn’t load your canvases
home-boards-failed-info = Check your connection and try again.
home-boards-offline-title = You’re offline
home-boards-offline-info = What belongs here shows as soon as you’re connected again.
home-boards-retry = Try again

home-board-grid-dropdown-item = { $id ->
    [move] Move canvases
    [delete] Delete canvases
    [remove] Give up access
    [deleteTemplate] Delete templates
    [clearTrash] Empty the trash
    [renameFolder] Rename folder
    [shareFolder] Share folder
    [deleteFolder] Delete folder
    [unstarFolder] Remove star
    [starFolder] Star folder
    [leaveFolder] Leave folder
    [list] List
    [grid] Grid
    [clearSearchHistory] Clear search history
    [A2Z] Name, A to Z
    [Z2A] Name, Z to A
    [LASTVIEW] Last opened first
   *[LASTMODIFIED] Last edited first
}
modal-clear-trash-title = Empty the trash?
modal-clear-trash-info = { $count ->
    [one] The canvas in it can’t be brought back.
   *[other] The { $count } canvases in it can’t be brought back.
}
home-board-selecting-label = { $boardGridMode ->
    [moving] Move canvases
    [deleting] Delete canvases
    [removing] Give up access to canvases
    [deletingTemplates] Delete templates
   *[other] Select canvases
}
home-board-selecting-action-label = { $count ->
    [0] None selected
   *[other] { $count } selected
}
home-board-selecting-action-submit = { $boardGridMode ->
    [moving] Move
    [deleting] Delete
    [removing] Give up access
    [deletingTemplates] Delete
   *[other] Done
}
grid-board-search-layout-all-board-placeholder = Search all canvases and templates
grid-board-search-layout-all-template-placeholder = Search all templates
grid-board-search-layout-trash-board-placeholder = Search the trash
home-search-forget = Forget “{ $keyword }”
home-search-failed = Couldn’t search. Check your connection and try again.

## The list of all folders

home-folder-list-dropdown-item = { $id ->
    [newFolder] New folder
    [A2Z] Name, A to Z
    [Z2A] Name, Z to A
   *[LASTMODIFIED] Last edited first
}
home-folder-item-dropdown-item = { $id ->
    [invite] Invite people
    [star] Star
    [unstar] Remove star
    [rename] Rename
    [newFolder] New folder
    [deleteFolder] Delete folder
   *[leaveFolder] Leave folder
}
home-folder-list-member-me = Only you
folder-list-sort-label = { $id ->
    [name] Name
    [member] People
   *[last-modify] Last edited
}

## Where canvases are kept

canvas-storage = Canvases from
data-source-name = { $id ->
    [plim] Plim cloud
    [local] This device
    [google] Google Drive
    [onedrive] OneDrive
    [box] Box
   *[dropbox] Dropbox
}
network-drive-name = { $id ->
    [google] Google Drive
    [onedrive] OneDrive
    [box] Box
   *[dropbox] Dropbox
}
left-channel-source-row-manager-source-label = Manage cloud drives
left-channel-drive-manager-modal-title = Cloud drives
left-channel-drive-manager-modal-item-connect = Connect
left-channel-drive-manager-modal-item-disconnect = Disconnect
toast-drive-set-up-failed = Couldn’t reach the drive. Try again in a moment.
toast-drive-board-parted = This canvas was changed elsewhere too. What you drew goes on as a copy.
toast-drive-full = { $source ->
    [google] Google Drive is full
    [onedrive] OneDrive is full
    [dropbox] Dropbox is full
   *[box] Box is full
}
confirm-unsaved-board-title = Some changes aren’t saved yet
confirm-unsaved-board-info = Your last changes to this canvas haven’t reached { $appName } yet. Saving goes on later.
confirm-unsaved-board-commit = Continue
toast-drive-board-failed = Couldn’t ask the drive for changes. You see what this device has.
left-me-disconnected-success = Drive disconnected
left-me-disconnected-fail = Couldn’t disconnect the drive
toast-setting-failed = Couldn’t change that setting

## New canvases

create-canvas-title = New canvas
create-canvas-tab = { $id ->
    [recent] Recent
    [presentations] Presentations
    [template] Templates
    [import_file] From a file
    [custom] My templates
   *[blank] Blank
}
create-canvas-blank = { $type ->
    [horizontal] Endless to the right
    [vertical] Endless downwards
   *[infinite] Infinite canvas
}
create-canvas-fixed = { $type ->
    [smartboard] Smart board
    [desktop] Desktop
    [tablet] Tablet
    [mobile] Phone
    [a3] A3
    [a4] A4
    [a5] A5
    [tabloid] Tabloid
   *[letter] Letter
}
create-canvas-blank-section-infinite-scroll = Endless in one direction
create-canvas-blank-section-fixed-size = Screen sizes
create-canvas-blank-section-print-size = Paper sizes
create-canvas-custom-empty = No templates of your own yet
create-canvas-custom-empty-detail = A template is a canvas to begin others with. Draw it once, and use it again and again.
create-canvas-custom-empty-create = Create a template
create-canvas-finder-import-source = { $source ->
    [local] This device
    [google] Google Drive
    [dropbox] Dropbox
    [box] Box
   *[onedrive] OneDrive
}
create-canvas-search-empty-label = Nothing found
create-canvas-search-empty-detail = Try another word, or a part of the name.
create-canvas-template-menu = More about { $name }
pdf-canvas-in-cloud = { $id ->
    [title] Make the canvas in the cloud?
    [info] Canvases from a PDF or a presentation are made online. The file is uploaded, and you find the canvas in the Plim cloud.
   *[confirm] Upload
}
upload-file-failed = Couldn’t upload the file. Please try again.
action-create-from-template = Use this template
action-create-from-template-failed = Couldn’t create a canvas from the template. Please try again.
template-create-time = Created { $time }
template-preview-switch = { $id ->
    [previous] Previous template
   *[next] Next template
}

## Files to import

default-back = Back
modal-import = { $id ->
    [All] All
    [FailedToOpen] Couldn’t open the folder
    [FromFiles] Files
    [FromPhotos] Photos
    [Grid] Grid
    [ImageMultiple] Choose several pictures
    [InsertTemplates] Insert
    [LastModified] Last changed
    [List] List
    [MyIpad] This device
    [MyTemplates] My templates
    [Name] Name
    [NoTemplates] No templates here
    [PublicTemplates] Public templates
    [SearchTemplates] Search templates
    [SharedAt] Date shared
    [TemplatesInCloud] Public templates are in the cloud
    [Untitled] Untitled
    [UseCamera] Camera
    [DisconnectAppNote1] { "You can disconnect cloud drives in " }
    [DisconnectAppNote2] your profile
   *[DisconnectAppNote3] .
}
side-panel = { $id ->
    [import-panel-images] Pictures
    [import-panel-files] Files
   *[import-panel-templates] Templates
}
image-search = { $id ->
    [no-access] Your organization has switched the picture search off
   *[title] Picture search
}
request-login-modal = { $id ->
    [title] Sign in first
   *[content] Cloud drives need an account. What you have drawn stays with you.
}
modal-import-search = { $provider ->
    [google] Search Google Drive
    [dropbox] Search Dropbox
    [box] Search Box
   *[onedrive] Search OneDrive
}
file-finder = { $id ->
    [cancel] Cancel
    [create] Create
    [drive-unavailable] Couldn’t open the drive. Close this and try again.
    [empty-folder] This folder is empty
    [import] Import
    [my-drive] My Drive
    [open-dir-failed] Couldn’t open the drive. Check your connection.
    [shared-with-me] Shared with me
    [team-drive] Shared drives
   *[view-menu] Layout and order
}
file-finder-size-excess = This file is too large. The limit is { $limit }.

## The canvas

white-board = { $id ->
    [cannot-present-canvas] This canvas can’t be shown without a connection
    [canvas-failed] Couldn’t load this canvas
    [cannot-present-page] This page can’t be shown without a connection
    [download-files] Fetching the file…
    [download-files-failed] Couldn’t fetch the file
    [pdf-page-exceed] A canvas can have up to 100 pages
    [prepare-pdf-page] Adding the pages…
    [quick-tip-1] Two fingers move and zoom the canvas
    [quick-tip-2] Circle things with the lasso to select them
    [quick-tip-3] Share a join code to draw together right away
    [upload-files] Uploading the file…
   *[upload-files-failed] Couldn’t upload the file
}
canvas-copied = Copied
canvas-invalid-link = This link doesn’t work
canvas-import-image-fail-codec = This picture can’t be read
canvas-import-image-fail-dim-gif = This GIF has too many pixels
canvas-import-image-fail-file-size = This picture is too large
canvas-import-image-fail-file-size-gif = This GIF is too large
canvas-import-image-fail-mixed = Some pictures couldn’t be added
canvas-import-image-fail-unknown = Couldn’t add the picture
canvas-upload-image-failed = Couldn’t upload the picture
page-not-found = This page is no longer there
toast-dropbox-restriction = Dropbox doesn’t allow this file to be opened
toast-import-failed = Couldn’t import the file
toast-save-image = { $id ->
    [error] Couldn’t save the picture
    [open-settings] Settings
    [success] Picture saved
   *[unauthorized] Plim needs access to your photos
}
toast-use-finger = You can draw with your finger now
toast-use-pencil = You’re drawing with the pencil; fingers move the canvas

## Top bar of the open canvas

default-invite = Invite
default-join = Join
default-resume = Resume
default-stop = Stop
default-unfollow = Unfollow

canvas-top-bar = { $id ->
    [comments] Comments
    [comments-unread] Comments, some unread
    [hide-interface] Hide everything but the canvas
    [offline] Kept offline
   *[show-interface] Show everything again
}
topbar-safe-help-info-1 = Only you have this canvas
topbar-safe-help-info-2 = It isn’t on the service. Tap Invite to put it online and draw together.

dropdown-canvas-menu = { $id ->
    [clear] Clear this page
    [delete] Delete
    [export-pdf] Export as PDF
    [export-to-drives] Save to a cloud drive
    [join] Join a canvas
    [new] New canvas
    [rename] Rename
    [secure] Take offline
    [star] Star
    [template-delete] Delete
    [template-new] New canvas from this template
    [template-rename] Rename
   *[unstar] Remove star
}
help-info-secure = Only you will have it

presentation = { $id ->
    [exit] Exit
    [ongoing] Presenting now
   *[start] Present
}
presenting-user = { $location ->
    [start] { $lost ->
        [true] You paused watching
        [true-short] Paused
       *[false] Watching
    }
   *[end] { $device ->
        [mobile] on a phone, page { $page }
        [pad] on a tablet, page { $page }
        [plim] on a board, page { $page }
        [web] in a browser, page { $page }
       *[other] on page { $page }
    }
}
following-user = { $location ->
    [start] { $lost ->
        [true] You paused following
        [true-short] Paused
       *[false] Following
    }
   *[end] { $device ->
        [mobile] on a phone
        [pad] on a tablet
        [plim] on a board
        [web] in a browser
       *[other] { "" }
    }
}
followed-by-users = { $type ->
    [presentation] { $followersCount } of { $usersCount } watching
   *[default] { $followersCount } of { $usersCount } following
}
follow-waiting = Waiting for others to follow you
toast-follow-invite = { $id ->
    [presentation] is presenting
   *[default] asks everyone to follow
}
toast-stop-presentation-by-net = No connection: the presentation has ended

## Exporting canvases, and taking them offline and online

toast-exporting-pdf = Making the PDF…
toast-export-pdf-success = PDF exported
toast-export-pdf-cancel = Export canceled
toast-export-pdf-failed = Couldn’t export the PDF
toast-open-board-in-trash = This canvas is in the trash now. You can look, but not draw.
toast-export-deleted-board = Restore the canvas first to export it
toast-export-offline-board = Put the canvas online first to save it to a drive

network-export-title = Save to a cloud drive
network-export-to-app-title = { $id ->
    [google] Save to Google Drive
    [onedrive] Save to OneDrive
    [box] Save to Box
   *[dropbox] Save to Dropbox
}
network-export-button = Save
network-export-to-app-notice = { $id ->
    [google] You’ll find the PDF in the folder “Plim” of your Google Drive.
    [onedrive] You’ll find the PDF in the folder “Plim” of your OneDrive.
    [box] You’ll find the PDF in the folder “Plim” of your Box.
   *[dropbox] You’ll find the PDF in the folder “Plim” of your Dropbox.
}
network-export-to-app-untitled = Untitled
network-export-to-app-file-name = { $id ->
    [edit] Change the file name
   *[label] File name
}
network-export-to-app-change-file-name = Characters that files can’t have in their names are replaced
network-export-to-app-unsupported-character = File names can’t have “{ $character }”
network-export-to-app-exporting = Saving “{ $name }”…
network-export-to-app-export-successful = { $id ->
    [google] Saved to Google Drive
    [onedrive] Saved to OneDrive
    [box] Saved to Box
   *[dropbox] Saved to Dropbox
}
network-export-to-app-export-failed = Couldn’t save the PDF

canvas-menu = { $id ->
    [secure-board-modal-title] Take the canvas offline
    [secure-board-modal-notice1] The canvas moves from the service to the place that you choose here.
    [secure-board-modal-notice2] Nobody else can open it anymore, not even the people you shared it with.
    [secure-board-modal-notice3] You can draw on it without a network, and put it online again whenever you like.
    [secure-board-modal-destination] Where to keep it
    [secure-board-modal-footer-action] Take offline
    [secure-confirm-modal-title] Take the canvas offline?
    [secure-confirm-modal-label] It’s deleted from the service, and everyone else on it loses access.
   *[secure-confirm-modal-confirm] Take offline
}
toast-localized = From now on you’ll find this canvas under “{ $place }”
toast-localize-failed = Couldn’t take the canvas offline. It’s still on the service.

share-secure-modal = { $id ->
    [title] Put the canvas online
    [notice1] Only you have this canvas. To draw on it together, put a copy on the service first.
    [notice2] The copy opens among your private canvases, and you decide whom to invite. The canvas here stays as it is.
    [footer-message] You’re offline. Connect to the network first.
    [footer-action] Put online
    [upload-confirm-modal-title] Put the canvas online?
    [upload-confirm-modal-label] Everything on it is uploaded. Nobody else sees it until you invite them.
   *[upload-confirm-modal-confirm] Put online
}
toast-upload-local-board-failed = Couldn’t put the canvas online. Nothing on it is lost.

## People on the open canvas, and who follows whom

default-following = Following
default-joined = Joined
default-you = You
device-type = { $id ->
    [mobile] Phone
    [pad] Tablet
    [plim] Board
   *[web] Browser
}
dropdown-follow = { $id ->
    [call-all] Ask everyone to follow me
    [follow] Follow someone
    [lock-screen] Followers can only watch
   *[stop-call] Stop asking to follow me
}
dropdown-follow-info = { $id ->
    [page] Page { $pageIndex }
    [read] Can view
    [separator] { " · " }
    [write] Can edit
   *[none] No access
}
guest-avatars = { $id ->
    [calling] { $name }, asks everyone to follow
    [followed] { $name }, followed by you
   *[more] { $name } more people
}
modal-follow-title = Follow someone
modal-follow-footer-info = You see what they see until you draw or move the canvas yourself.
modal-permission-required-title = You need access first
modal-permission-required-info = Only people who can view or edit this canvas can use “{ $feature }”.
toast-follow-invite-cancel = No longer asks to be followed
toast-following-you = They’re already following you

## Bars around the open canvas

sync-status = { $id ->
    [delayed] Saving…
    [disconnected] Not connected
   *[normal] Saved
}
drive-sync-status = { $id ->
    [dirty] Not saved yet
    [failed] { $source ->
        [google] Couldn’t save to Google Drive
        [onedrive] Couldn’t save to OneDrive
        [dropbox] Couldn’t save to Dropbox
       *[box] Couldn’t save to Box
    }
    [pending] { $source ->
        [google] Saving to Google Drive…
        [onedrive] Saving to OneDrive…
        [dropbox] Saving to Dropbox…
       *[box] Saving to Box…
    }
    [full] { $source ->
        [google] Google Drive is full
        [onedrive] OneDrive is full
        [dropbox] Dropbox is full
       *[box] Box is full
    }
   *[done] { $source ->
        [google] Saved to Google Drive
        [onedrive] Saved to OneDrive
        [dropbox] Saved to Dropbox
       *[box] Saved to Box
    }
}
dropdown-canvas-setting = { $id ->
    [canvas-setting] Canvas settings
    [home-setting] Settings
    [submit-feedback] Send feedback
   *[title] Settings and feedback
}
dropdown-canvas-setting-hide-laser = Hide the laser pointer
dropdown-canvas-setting-show-laser = Show the laser pointer
view-only = View only
view-only-info-1 = You can look, but not draw
view-only-info-2 = Ask the owner of this canvas to let you edit it.
view-only-info-trash = This canvas is in the trash. It can be edited again once it’s restored.
stickers-button = { $id ->
    [unread] Stickers, some new
   *[read] Stickers
}
dropdown-scale-menu = { $id ->
    [set-scale-50] 50%
    [set-scale-100] 100%
    [set-scale-200] 200%
    [set-scale-current-content] Fit everything
    [set-scale-current-height] Fit the height
    [set-scale-current-screen] Fit the canvas
   *[set-scale-current-width] Fit the width
}
bottom-bar = { $id ->
    [new-page] New page
    [next-frame] Next frame
    [next-page] Next page
    [pages] Pages and layers
    [previous-frame] Previous frame
    [previous-page] Previous page
    [zoom-in] Zoom in
   *[zoom-out] Zoom out
}
login-bar-info-1 = You’re not signed in
login-bar-info-2 = Sign in to keep your canvases.
login-bar-button = Sign in

## Comments

comment-title = Comments
comment-create = Add a comment
comment-reply = Reply
comment-link = Moves with what it’s on
comment-order = Comment { $order }
comment-mark = Mark as resolved
comment-resolved = Resolved
comment-edit = Edit
comment-delete-comment = Delete
comment-delete-thread = Delete comment
comment-thread-edit-placeholder = Write something
comment-all = All
comment-unread = Unread
comment-unresolved = Open
comment-all-comments = All pages
comment-all-in-canvas = All pages
comment-pages = Pages
comment-page = Page { $order }
comment-current-page = {" "}(this one)
comment-page-order = Page { $page }
comment-reply-num = { $count ->
    [one] 1 reply
   *[other] { $count } replies
}
comment-empty = No comments here
comment-not-loaded = Comments haven’t loaded yet
comment-tap = Tap the canvas to add one
comment-always-show = Always show comments on the canvas
comment-action = { $id ->
    [menu] More for this comment
    [reopen] Open again
    [resolve] Mark as resolved
    [send] Send
   *[unread] New replies
}
comment-page-turned = The page changed before you sent your comment
comment-answer-unsent = The comment was deleted before you sent your answer
comment-add-comment-failed = Couldn’t add your comment
comment-always-show-failed = Couldn’t change that setting
comment-delete-comment-failed = Couldn’t delete the comment
comment-edit-comment-failed = Couldn’t change the comment
comment-resolve-thread-failed = Couldn’t change that comment

## Stickers

side-panel-failed = Couldn’t show this
sticker-panel-sticker = Stickers
sticker-panel-all-sticker = All stickers
sticker-panel-all-canvas-sticker = All pages
sticker-panel-page-order = Page { $order }
sticker-panel-reacted = reacted with
sticker-panel-reacted-this = reacted
sticker-panel-no-sticker = No stickers yet
sticker-panel-no-kind-sticker = None of these here
sticker-panel-not-loaded = Stickers haven’t loaded yet
sticker-panel-tap = Tap the canvas to add one
sticker-panel-always-show = Always show stickers
sticker-panel-delete = Delete
sticker-panel-action = { $id ->
    [less] Fewer kinds
    [menu] More for this sticker
    [more] More kinds
   *[unread] New
}
sticker-emoji-thumbs-up = Thumbs up
sticker-emoji-thumbs-down = Thumbs down
sticker-emoji-clapping-hands = Applause
sticker-emoji-thinking-face = Thinking
sticker-emoji-heart-shaped-eyes = Love it
sticker-emoji-party-popper = Party
sticker-add-sticker-failed = Couldn’t add the sticker
sticker-always-show-failed = Couldn’t change that setting
sticker-delete-sticker-failed = Couldn’t delete it
toast-move-failed = Couldn’t move it
annotation-page-dropdown-current = this one
annotation-time-just-now = Just now
annotation-time-minute = minute ago
annotation-time-minutes = minutes ago
annotation-time-hour = hour ago
annotation-time-hours = hours ago
annotation-time-day = day ago
annotation-time-days = days ago
