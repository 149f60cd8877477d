#pragma once

#include <QString>
#include <vector>

/// Something on the stage that a person would see at once to be wrong.
struct Flaw {
  enum Kind {
    CutText,       // its end doesn't show, it is too small to read, or mask or screen cut it
    SpillingText,  // it runs out of the box or button on which it stands
    MissingGlyph,  // no font has one of its characters
    OffScreen,     // a button that takes touches, and a quarter or more of it can't be seen
    StrayArea,     // a button's touch area isn't under its picture
    ErrorPicture,  // a picture couldn't be loaded, or a node called "noPicture" shows
    MadeUp,        // the stand-in has made a picture up, because nobody has drawn it yet
  };

  Kind kind;
  /// The node's place in the tree, and its text or file. Of a flaw that is meant, any part of that.
  QString where;

  QString toString() const;
  /// All that are on the stage now. Nothing is drawn for it.
  static std::vector<Flaw> onStage();
};
