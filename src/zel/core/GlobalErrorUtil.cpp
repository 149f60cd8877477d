/*
 * Logs uncaught errors and reports the first few. `handle` hooks into `Guard`, which passes each
 * error to the one `ErrorHandler` of the run; that counts it, compares its number with the
 * previous one and hands the result of `createLogObject` to the sender.
 */
#include "zel/core/GlobalErrorUtil.h"

#include <QRegularExpression>

#include "platform/time/Clock.h"
#include "zel/core/Console.h"
#include "zel/core/Director.h"
#include "zel/core/ZELSetting.h"
#include "zel/ui/touch/TouchManager.h"
#include "zel/util/DeviceUtil.h"
#include "zel/util/NativeApplicationUtil.h"
#include "zel/util/Notice.h"
#include "zel/util/OsUtil.h"

namespace {

// An `Object`, so that the delayed toast can be tied to it in `Clock::after`.
class ErrorHandler : public Object {
 public:
  std::function<void(const Value&)> send = [](const Value&) {};
  std::function<QString()> ownerId = [] { return QString(); };

  void handle(const UncaughtError& error);

 private:
  int handled_ = 0;
  int lastId_ = -1;
  bool overLimit_ = false;
};

ErrorHandler& handler() {
  // Never freed, so it can still be used while statics are destroyed at exit.
  static auto* handler = new Ref<ErrorHandler>(make<ErrorHandler>());
  return **handler;
}

/// The same number for the same error in every run.
int idOf(const UncaughtError& error) {
  // FNV-1a over UTF-16 units. The unsigned product wraps, and the mask on return keeps the number
  // from being negative.
  std::uint32_t hash = 2166136261U;
  for (QChar c : error.type + ":" + error.message) hash = (hash ^ c.unicode()) * 16777619U;
  return static_cast<int>(hash & 0x7FFFFFFF);
}

/// Messages may quote what was sent, and that may hold keys to a player's account.
QString masked(QString text) {
  // The first group, name and separator, is kept and the value replaced: `token=abc123` becomes
  // `token=***`.
  static const QRegularExpression secret(
      R"re(((?:\w*token|\w*password|\w*secret|authorization)["']?\s*[:=]\s*["']?(?:bearer\s+|basic\s+)?)[^\s"'&,;}]+)re",
      QRegularExpression::CaseInsensitiveOption);
  return text.replace(secret, "\\1***");
}

void ErrorHandler::handle(const UncaughtError& error) {
  Console::warning("uncaught in " + error.door + ": " + error.type + " " + masked(error.message));
  int id = idOf(error);
  // Repeats count too: with a limit of 3, the errors A, A, B use it up, and two reports go out.
  bool reported = handled_++ < GlobalErrorUtil::HANDLE_ERROR_LIMIT;
  // Only neighbours are compared, so A, B, A makes three reports.
  if (reported && id != std::exchange(lastId_, id)) {
    send(GlobalErrorUtil::createLogObject(error));
  } else if (!reported && !std::exchange(overLimit_, true)) {
    // `overLimit_` lets this be scheduled once a run, at the first error past the limit.
    Clock::after(this, 4, [] {
      if (ZELSetting::isDevelopment) Notice::toast("エラーが発生しました。", 3);
    });
  }
}

}  // namespace

void GlobalErrorUtil::handle() {
  Guard::setHandler([](const UncaughtError& error) { handler().handle(error); });
}

Value GlobalErrorUtil::createLogObject(const UncaughtError& error) {
  Ref<Scene> scene = Director::runningScene();
  QString info, owner = handler().ownerId();
  try {
    if (scene) info = scene->sceneInfo();
  } catch (const std::exception&) {
    info = "unknown";  // the scene may be what is broken
  }
  // The number comes from the unmasked message, so it equals the one `handle` compares.
  return ValueMap{
      {"errorID", idOf(error)},
      {"name", error.type},
      {"message", masked(error.message)},
      {"os", OsUtil::osName()},
      {"scene", scene ? scene->toString() : "null"},
      {"device", DeviceUtil::getName()},
      {"ownerId", owner.isEmpty() ? "NULL" : owner},
      {"sceneHistory", Director::sceneHistoriesText()},
      {"sceneInfo", masked(info)},
      {"lastTouch", TouchManager::lastTouchInfo()},
      {"appVersion", NativeApplicationUtil::versionNumber()},
  };
}

void GlobalErrorUtil::setSender(std::function<void(const Value&)> send) {
  handler().send = std::move(send);
}
// The function is kept, not its result, so each report asks for the owner anew.
void GlobalErrorUtil::setOwnerId(std::function<QString()> ownerId) {
  handler().ownerId = std::move(ownerId);
}
