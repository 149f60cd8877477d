#pragma once

#include "model/v2018/V2018Master.h"
#include "model/v2018/V2018TravelResult.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

/// Tells who came to the party, and how he liked it. Its owner takes it away at `btnOk`.
class ValentineGuestResult : public ViewOf<ValentineGuestResult> {
 public:
  static constexpr auto File = "valentine/result.svg";

  static Ref<ValentineGuestResult> createFromResult(const Ref<V2018TravelResult>& result,
                                                    int addExp);
  /// Once, before it is shown.
  void fill(const Ref<V2018GuestInfo>& guest, int count, int satisfied, int addExp);

  Part<TmButton> btnOk{this, "btnOk"}, hintButton{this, "hintButton"};

 private:
  void showExp(int addExp, int satisfied);
  static void showHint(const V2018GuestInfo& guest);

  Part<Text> tfName{this, "tfName"}, tfSpeech{this, "tfSpeech"}, tfCount{this, "tfCount"},
      tfScore{this, "tfScore"}, tfAddExp{this, "tfAddExp"}, tfExpMulti{this, "tfExpMulti"};
};
