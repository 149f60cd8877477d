#include "ui/parts/Toast.h"

#include "model/DebugConfig.h"
#include "ui/parts/ToastSprite.h"
#include "ui/parts/ToastStack.h"
#include "zel/core/Console.h"

void Toast::show(const QString& text, double life) {
  if (DebugConfig::isDevelopment) Console::log("******* Toast: " + text);
  ToastStack::get().put(make<ToastSprite>(text, life));
}

void Toast::allClear() {
  ToastStack::get().clear();
}
