/*
 * Turns the player's banner expiry into a remaining time, shown as a text and as a gauge that is
 * full at 24 hours.
 */
#include "ui/ad/RemoveBannerAdWindow.h"

#include "model/Master.h"
#include "model/player/UserData.h"
#include "util/DisplayStringUtil.h"
#include "zel/time/GameClock.h"

void RemoveBannerAdWindow::setUp() {
  RemoveBannerAdWindowView::setUp();
  meter->initialize(0, GUAGE_MAX_TIME);
  refresh();
}

void RemoveBannerAdWindow::refresh() {
  tfExplain->setText(QStringLiteral("動画広告を見ると、%1時間バナー広告が表示されなくなります")
                         .arg(Master::versions()->hideBannerExpandHours));
  const QDateTime& until = UserData::viewer()->hideBannerExpire;
  qint64 left = until.isValid() ? GameClock::now().msecsTo(until) : 0;
  if (left > 0) {
    // Whole minutes, rounded down: 90,000 ms gives 1, and the last 30,000 ms give 0 though this
    // branch still applies.
    tfHour->setText("あと " + DisplayStringUtil::time(static_cast<int>(left / 60000)) +
                    " 表示されません");
  } else {
    tfHour->setText("バナー広告は表示されています");
  }
  meter->setValue(static_cast<int>(std::clamp<qint64>(left, 0, GUAGE_MAX_TIME)));
}
