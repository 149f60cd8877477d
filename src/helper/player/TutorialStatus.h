#pragma once

#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"

/// How far the player has come with what every new player does once. Its steps, in their order:
/// the first talk, a meal, a talk, a bath, the names, a stroke, the jellyfish's greeting, a job, a
/// talk, buying and wearing something, and a last talk.
///
/// Most of that only this device remembers. The server knows of the end, and then all counts as
/// complete. What asks the player's record is false as long as that hasn't come.
class TutorialStatus {
 public:
  TutorialStatus() = delete;

  /// To the terms of service, on this device.
  static bool agreedTermsOfService() { return done(Step::AGREED_TERMS_OF_SERVICE); }
  /// The caller saves the status.
  static void setAgreedTermsOfService(bool agreed) {
    ClientStatus::instance().setFlag(Step::AGREED_TERMS_OF_SERVICE, agreed);
  }
  static bool choiceLoginOrNotLogin() { return has(FlagId::CHOICE_LOGIN_OR_NOT_LOGIN); }
  static bool doneInputInvite() { return has(FlagId::DONE_INPUT_INVITE); }

  static bool completeFirstTalk() { return complete(Step::TUTORIAL_COMPLETE_FIRST_TALK); }
  /// A creature that is well fed must have eaten.
  static bool doneFirstEat();
  static bool completeFirstEat() {
    return completeAll() || (completeFirstTalk() && doneFirstEat());
  }
  static bool completeAfterFirstEat() { return complete(Step::TUTORIAL_COMPLETE_AFTER_FIRST_EAT); }
  static bool completeFirstVisitTalk() { return complete(Step::TUTORIAL_COMPLETE_FIRST_VISIT); }

  static bool wantFirstBath() { return !completeNaming() && !doneFirstBath(); }
  /// One that is clean must have bathed.
  static bool doneFirstBath();
  /// The talk after the bath is due: false again from the names on, until all is over.
  static bool completeFirstBath() {
    return completeAll() || (doneFirstBath() && !completeNaming());
  }
  static bool completeNaming();
  /// The server has refused one that he gave, and the record came without it.
  static bool lacksName();
  static bool wantFirstStroke() { return completeNaming() && UserData::viewer()->level == 1; }
  static bool completeKurageGreeting() { return complete(Step::TUTORIAL_COMPLETE_KURAGE_GREETING); }

  static bool wantFirstWork();
  static bool occurAfterFistWorkTalk();
  static bool completeAfterFirstWork() {
    return complete(Step::TUTORIAL_COMPLETE_AFTER_FIRST_WORK);
  }

  static bool wantFirstShop() { return completeAfterFirstWork() && !completeAll(); }
  static bool doneFirstBuy() { return done(Step::FIRST_BUY); }
  static bool wantFirstEquip() { return doneFirstBuy() && !doneFirstEquip(); }
  static bool doneFirstEquip() { return done(Step::FIRST_EQUIP); }
  static bool completeAfterFirstShoppingTalk() { return completeAll(); }
  /// The opening tutorial is over.
  static bool completeAll() { return has(FlagId::COMPLETE_OPENING_TUTORIAL); }

 private:
  using Step = ClientFlagId::Number;

  static bool has(FlagId::Number flag) { return UserData::viewer()->flags.get(flag); }
  static bool done(Step step) { return ClientStatus::instance().getFlag(step); }
  static bool complete(Step step) { return completeAll() || done(step); }
};
