#pragma once

#include "zel/display/MSprite.h"

/// What a character feels, drawn over its head or beside it. It is the character's child and stands
/// by itself where it belongs.
class EmotionEffect : public MSprite {
 public:
  /// In the scripts' order.
  enum Id : unsigned {
    ID_ANGRY,
    ID_GAAN_SMALL,
    ID_GAAN_BIG,
    ID_BIKKURI,
    ID_TAMEIKI,
    ID_GUCHA,
    ID_GURUGURU,
    ID_HATENA,
    ID_HEART,
    ID_HUNGRY,
    ID_IRAIRA,
    ID_KIRAKIRA,
    ID_LIGHT,
    ID_ONPU,
    ID_TARE_ASE,
    ID_TOBI_ASE,
    ID_ZZZ,
    ID_BAD_SMELL,
    ID_BIKKURI_SMALL,
    ID_SILENT,
  };

  /// Other numbers show nothing.
  explicit EmotionEffect(unsigned id) : id_(id) {}

 protected:
  void setUp() override;

 private:
  unsigned id_;
};
