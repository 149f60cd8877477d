/*
 * Turns each request for a notice into a ToastSprite on the one shared ToastStack, and in
 * development logs its text too.
 */
#include "ui/toast/Toast.h"

#include "model/DebugConfig.h"
#include "ui/toast/ToastSprite.h"
#include "ui/toast/ToastStack.h"
#include "zel/core/Console.h"

void Toast::show(const QString& text, double life) {
  if (DebugConfig::isDevelopment) Console::log("******* Toast: " + text);
  ToastStack::get().put(make<ToastSprite>(text, life));
}

void Toast::allClear() {
  ToastStack::get().clear();
}
