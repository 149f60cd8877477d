#pragma once

#include "quorbi/Quorbi.h"
#include "quorbi/model/Person.h"

/// What the pages about the player's account on the platform have in common.
namespace Account {

/// An empty one while the device knows none.
Ref<Person> person();
/// A sign-in or a link may hand the device over to another of his players. Only a start shows that
/// one, so the game then begins anew, and this is false.
bool keepsPlayer();
/// The game's id of the player, to the clipboard.
void copyUserId();

/// An iPhone that is too old for Apple's sign-in.
bool lacksAppleSignIn();
/// Tells the player so, if it is one.
bool refusesApple();
/// On such a phone, while there are no rewarded ads, no other service is offered either.
bool offersOnlyMail();

}  // namespace Account
