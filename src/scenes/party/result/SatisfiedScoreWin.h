#pragma once

#include "async/Future.h"
#include "model/guest/PartyGuest.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"

/// What a guest's satisfaction is made of, and which score brings which grade.
class SatisfiedScoreWin : public ViewOf<SatisfiedScoreWin> {
 public:
  static constexpr auto File = "party/result/satisfied_score.svg";

  /// Over everything. Completes when a tap has closed it.
  static Future<> show(const QString& partyName, const Ref<PartyGuest>& guest);

 private:
  void fill(const QString& partyName, const PartyGuest& guest);

  Part<Text> tfBase{this, "tfBase"}, tfRoomPoint{this, "tfRoomPoint"},
      tfParameter{this, "tfParameter"}, tfPartyName{this, "tfPartyName"}, tfSum{this, "tfSum"};
  Part<Text> labelPartyName{this, "labelPartyName"};
  Part<Text> tfScore0{this, "tfScore0"}, tfScore1{this, "tfScore1"};
  Part<Node> fuman{this, "fuman"};
};
