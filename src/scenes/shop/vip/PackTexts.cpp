/*
 * Turns the prices, counts and dates of a product into the lines its buttons and popups show.
 * Nothing is kept between calls, and both clocks come in as arguments, so the same input gives the
 * same text. A `most` of 0 means no limit.
 */
#include "scenes/shop/vip/PackTexts.h"

#include "platform/text/Text.h"
#include "util/DisplayStringUtil.h"

void PackTexts::strikeOut(const Text& price, Node& line) {
  QRectF letters = price.bounds();
  line.setX(letters.left());
  line.setWidth(letters.width());
}

QString PackTexts::shortLimit(int bought, int most) {
  if (most == 0) return "";
  if (most <= bought) return "購入済み";
  return most == 1 ? "1回限り" : QString("あと%1回").arg(most - bought);
}

QString PackTexts::limit(int bought, int most) {
  if (most == 0) return "";
  if (most <= bought) return "もう買えません";
  return most == 1 ? "1人1回限り" : QString("あと%1回 購入できます").arg(most - bought);
}

QString PackTexts::limitAndEnd(const PurchaseShopItem& item) {
  QString text = limit(item.boughtNum(), item.buyableNum);
  // Without a limit `buyableNum` is 0, so the first test already holds and no end date is tacked
  // on to an empty text. A sold-out product drops its date the same way.
  if (item.boughtNum() >= item.buyableNum || !item.isLimited()) return text;
  return text + "　" + DisplayStringUtil::date_MDYHMM(item.endDate) + "まで";
}

PackTexts::AdFree PackTexts::adFree(const QDateTime& until, int days, const QDateTime& deviceNow,
                                    const QDateTime& gameNow) {
  constexpr qint64 Day = 24 * 60 * 60;
  auto upTo = [](const QDateTime& end) { return DisplayStringUtil::date_YYYYMDHMM(end) + "まで"; };
  // Bought days are added to a period that still runs, otherwise to the device's time. The cap
  // counts from the game's time: with 350 days left, 30 more would make 380, so `after` shows 365
  // days from now and the message names the one-year limit.
  QDateTime end = (until.isValid() ? until : deviceNow).addSecs(days * Day);
  QDateTime latest = gameNow.addSecs(365 * Day);
  QString after = upTo(std::min(end, latest));
  if (!until.isValid()) {
    return {"広告は表示されています", after,
            QString("%1日間、広告が表示されなくなります。").arg(days)};
  }
  return {upTo(until), after,
          end > latest ? "広告非表示期限は、最長で1年までです。"
                       : QString("%1日間、延長されます。").arg(days)};
}
