/*
 * Reads one argument as number, text or flag; plain digits are read at once, and other forms such
 * as "-3" or "0x10" only when a number is asked for.
 */
#include "script/ScriptToken.h"

#include <QLocale>
#include <algorithm>
#include <cmath>

namespace {

double readNumber(QStringView text) {
  if (text.isEmpty()) return 0;
  bool isNumber = false;
  double number = text.startsWith(u"0x", Qt::CaseInsensitive)
                      ? static_cast<double>(text.toULongLong(&isNumber, 16))
                      : text.toDouble(&isNumber);
  return isNumber && std::isfinite(number) ? number : std::nan("");
}

}  // namespace

ScriptToken::ScriptToken(QStringView text) : text_(text) {
  auto isPart = [](QChar c) { return (c >= u'0' && c <= u'9') || c == u'.'; };
  if (std::ranges::all_of(text, isPart) && text.count(u'.') <= 1) number_ = readNumber(text);
}

double ScriptToken::toNumber() const {
  return number_ ? *number_ : readNumber(text_.trimmed());
}

int ScriptToken::toInt() const {
  double number = toNumber();
  if (std::isnan(number)) return 0;
  // Wraps round at 32 bits instead of overflowing: 4294967297 gives 1, and 3000000000 gives
  // -1294967296.
  return static_cast<int>(static_cast<std::int64_t>(std::fmod(number, 0x1p32)));
}

QString ScriptToken::toText() const {
  // A lone "." passes for digits but reads as not-a-number, so it stays text.
  if (!number_ || std::isnan(*number_)) return text_.toString();
  return QString::number(*number_, 'f', QLocale::FloatingPointShortest);
}
