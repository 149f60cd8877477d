#pragma once

#include "async/Future.h"
#include "ui/dialog/TamveloDialogView.h"
#include "zel/core/ActorSprite.h"

/// A message box on the stage, with the dark pane behind it. While it is there, only pointer events
/// work. `TamveloDialog` has the usual ones.
class OpenBox : public ActorSprite {
 public:
  /// At an edge it leaves the middle of the screen to be looked at.
  enum class Place { Middle, Top, Bottom };

  static Ref<OpenBox> open(const Ref<TamveloDialogView>& box, bool darken = true,
                           Place place = Place::Middle);

  OpenBox(Ref<TamveloDialogView> box, bool darken, Place place)
      : box_(std::move(box)), darken_(darken), place_(place) {}

  /// Either button closes it. True for yes.
  Future<bool> answer();
  void close();

  const Ref<TamveloDialogView>& box() const { return box_; }

 protected:
  void setUp() override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;

 private:
  void addDark();
  void comeUp();

  Ref<TamveloDialogView> box_;
  bool darken_;
  Place place_;
};
