/*
 * Chooses the font for new texts by asking a stored function for an index into a fixed list, and
 * reads the device's font families.
 */
#include "zel/display/text/FontNames.h"

#include "platform/device/Device.h"
#include "platform/text/Fonts.h"

namespace {
std::function<int()>& playersChoice() {
  static std::function<int()> choice = [] { return 0; };
  return choice;
}
}  // namespace

const std::array<QString, 6> FontNames::DEFAULT_FONT_LIST{
    "Noto Sans CJK JP,Noto Sans CJK JP Regular,MotoyaLMaru,Droid Sans Japanese,DroidSansJapanese,"
    "MotoyaLCedar,Samsung Japanese,_ゴシック,_等幅",
    "Noto Sans CJK JP",
    "Noto Serif CJK JP",
    "_ゴシック",
    "_等幅",
    "Sony Mobile UD Gothic Regular"};

const QString& FontNames::defaultFont() {
  int index = playersChoice()();
  // With six entries, -1 and 6 both fall back to entry 0.
  bool known = index >= 0 && index < static_cast<int>(DEFAULT_FONT_LIST.size());
  return DEFAULT_FONT_LIST[known ? index : 0];
}

// The function is called on each defaultFont, so what it refers to must live on; an empty one
// would throw there.
void FontNames::setFontIndex(std::function<int()> fontIndex) {
  playersChoice() = std::move(fontIndex);
}

QStringList FontNames::getAllFontNames() {
  return Fonts::families();
}

void FontNames::copyAllFontNamesToClipboard() {
  Device::setClipboard(getAllFontNames().join('\n'));
}
