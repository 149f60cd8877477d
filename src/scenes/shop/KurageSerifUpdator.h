#pragma once

#include <QStringList>

#include "zel/core/InvisibleActor.h"
#include "zel/display/text/FTETextField.h"

/// Lets the jellyfish behind a counter talk: a line by chance, a short silence, the next line. The
/// balloon and the field are the screen's, which adds this to its actors:
///
///     talk_ = make<KurageSerifUpdator>(KurageSerifUpdator::Type::Vip, field, 7);
///     addActor(talk_);
class KurageSerifUpdator : public InvisibleActor {
 public:
  enum class Type : std::uint8_t { Normal, Vip, Airport };

  /// A line stays for `interval` seconds. The airport's lines tell of this moment's prices.
  KurageSerifUpdator(Type type, Ref<FTETextField> field, double interval);

  const Ref<FTETextField> textField;
  const QStringList& candidate() const { return candidate_; }

  /// The field stays as it is.
  void pause() { sleep(); }
  /// Goes on where it was, after a second. `wakeup` does so at once.
  void resume() { sleep(1); }
  /// A new line, now.
  void refreshSoon();

  void update(double delta) override;

 private:
  QStringList candidate_;
  double interval_;
  bool isLineDue_ = true;
};
