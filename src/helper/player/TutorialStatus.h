#pragma once

#include "model/ClientFlagId.h"
#include "model/ClientStatus.h"
#include "model/FlagId.h"
#include "model/UserData.h"

/// How far the player has come with what every new player does once.
class TutorialStatus {
 public:
  TutorialStatus() = delete;

  /// To the terms of service, on this device.
  static bool agreedTermsOfService() {
    return ClientStatus::instance().flags[ClientFlagId::AGREED_TERMS_OF_SERVICE];
  }
  /// The caller saves the status.
  static void setAgreedTermsOfService(bool agreed) {
    ClientStatus::instance().flags[ClientFlagId::AGREED_TERMS_OF_SERVICE] = agreed;
  }
  // False as long as the player's record hasn't come.
  static bool choiceLoginOrNotLogin() { return has(FlagId::CHOICE_LOGIN_OR_NOT_LOGIN); }
  static bool doneInputInvite() { return has(FlagId::DONE_INPUT_INVITE); }
  /// The opening tutorial is over.
  static bool completeAll() { return has(FlagId::COMPLETE_OPENING_TUTORIAL); }
  static bool completeAfterFirstWork() {
    return completeAll() ||
           ClientStatus::instance().flags[ClientFlagId::TUTORIAL_COMPLETE_AFTER_FIRST_WORK];
  }

 private:
  static bool has(FlagId::Number flag) { return UserData::viewer()->flags.get(flag); }
};
