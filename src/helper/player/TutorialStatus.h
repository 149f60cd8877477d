#pragma once

#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"

/// What every new player does once, in this order: first the opening, and from level 9 on what
/// leads him to his first decorated room.
enum class TutorialStep : std::uint8_t {
  FirstTalk,
  FirstEat,
  AfterFirstEat,
  FirstVisit,
  FirstBath,
  Naming,
  FirstStroke,
  KurageGreeting,
  FirstWork,
  AfterFirstWork,
  FirstBuy,
  FirstEquip,
  AfterShopping,

  KurageTalk,
  FirstTravel,
  UniverseTalk,
  StartMake,
  CompleteMake,
  LayoutDeco,
  LastExplain,

  None
};

/// How far the player has come with that. What is open to him, what he is shown and what he is told
/// follow from the one step that is due.
class TutorialStatus {
  using enum TutorialStep;

 public:
  TutorialStatus() = delete;

  /// What the player's record shows has been done, on whatever device. Of the rest only this one
  /// knows.
  static TutorialStep due();

  static bool completeAfterFirstEat() { return due() > AfterFirstEat; }
  static bool completeNaming() { return due() > Naming; }
  static bool completeKurageGreeting() { return due() > KurageGreeting; }
  static bool wantFirstWork() { return due() == FirstWork; }
  static bool completeAfterFirstWork() { return due() > AfterFirstWork; }
  static bool wantFirstEquip() { return due() == FirstEquip; }
  /// The opening is over.
  static bool completeAll() { return has(FlagId::COMPLETE_OPENING_TUTORIAL); }

  /// The server has refused one that he gave, and the record came without it.
  static bool lacksName();

  /// To the terms of service, on this device.
  static bool agreedTermsOfService() { return done(ClientFlagId::AGREED_TERMS_OF_SERVICE); }
  /// The caller saves the status.
  static void setAgreedTermsOfService(bool agreed) {
    ClientStatus::instance().setFlag(ClientFlagId::AGREED_TERMS_OF_SERVICE, agreed);
  }
  static bool choiceLoginOrNotLogin() { return has(FlagId::CHOICE_LOGIN_OR_NOT_LOGIN); }
  static bool doneInputInvite() { return has(FlagId::DONE_INPUT_INVITE); }

 private:
  static TutorialStep dueInOpening();
  static TutorialStep dueOnWayToDecorating();
  static bool has(FlagId::Number flag) { return UserData::viewer()->flags.get(flag); }
  static bool done(ClientFlagId::Number flag) { return ClientStatus::instance().getFlag(flag); }
};
