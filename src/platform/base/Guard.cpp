/*
 * Turns a caught exception into an UncaughtError and passes it first to the witness, then to the
 * handler, or to the log when no handler is set.
 */
#include "platform/base/Guard.h"

#include <QDebug>

#include "platform/base/ClassInfo.h"
#include "platform/base/Error.h"

namespace {

std::function<void(const UncaughtError&)>& handler() {
  static std::function<void(const UncaughtError&)> current;
  return current;
}

std::function<void(const UncaughtError&)>& witness() {
  static std::function<void(const UncaughtError&)> current;
  return current;
}

void log(const UncaughtError& error) {
  qWarning().noquote() << "uncaught in" << error.door + ":" << error.type << error.message;
}

// Throws the exception again to learn its type. Error doesn't derive from std::exception, so it
// needs a branch of its own.
UncaughtError describe(const char* door, const std::exception_ptr& thrown) {
  UncaughtError error{.door = QString::fromUtf8(door), .type = {}, .message = {}};
  try {
    std::rethrow_exception(thrown);
  } catch (const Error& e) {
    error.type = "Error";
    error.message = e.toString();
  } catch (const std::exception& e) {
    error.type = ClassInfo::plainName(typeid(e));
    error.message = QString::fromUtf8(e.what());
  } catch (...) {
    error.type = "unknown";
  }
  return error;
}

}  // namespace

void Guard::setHandler(std::function<void(const UncaughtError&)> newHandler) {
  handler() = std::move(newHandler);
}

void Guard::setWitness(std::function<void(const UncaughtError&)> newWitness) {
  witness() = std::move(newWitness);
}

void Guard::report(const char* door, std::exception_ptr thrown) {
  UncaughtError error = describe(door, thrown);
  if (witness()) witness()(error);
  // Calls a copy, so that a handler which sets another one doesn't destroy itself while it runs.
  auto current = handler();
  if (!current) return log(error);
  try {
    current(error);
  } catch (...) {
    // Both errors go straight to the log; reporting the second would call the failing handler
    // again.
    log(error);
    log(describe("error handler", std::current_exception()));
  }
}
