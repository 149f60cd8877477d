#pragma once

#include "scenes/travel/TravelStage.h"

class TravelParams;

/// The three creatures at their destination, with its music. Its data are the `TravelParams` of a
/// `TravelLoadingSceneBase`.
class TravelSceneBase : public TravelStage {
 public:
  ~TravelSceneBase() override;

  bool isSupportedWideScreen() const override { return true; }

 protected:
  TravelSceneBase();

  void initialize() override;
  /// The screen's buttons go in here, so that the margins of other screens never show them.
  Ref<Container> ui;
  Ref<TravelParams> params;

  /// How much more a wide screen shows at the left.
  static double margin();

 private:
  void furnish();
  void captureWings();
};

/// They act out the place's script, under its name.
class TravelBaseScene2 : public TravelSceneBase {
 protected:
  void initialize() override;
  /// A party's has the player's level in it.
  QString placeName() const;

  Ref<Node> title;
};
