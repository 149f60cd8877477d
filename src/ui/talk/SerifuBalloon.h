#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"

/// For a view in which the keeper of a house speaks: his balloon, which grows upwards from its tail
/// to hold the line.
class SerifuBalloon {
 public:
  SerifuBalloon(View* view, double width) : owner_(view), balloonWidth_(width) {}

  void showSerifu(const QString& text);
  void hideSerifu() { fukidashi->setVisible(false); }

 private:
  View* const owner_;
  const double balloonWidth_;
  Part<Container> fukidashi{owner_, "fukidashi"}, fukidashiBg{owner_, "fukidashiBg"};
  Part<Text> ftfSerifu{owner_, "ftfSerifu"};
};
